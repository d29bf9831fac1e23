// Stands in the place of screens that aren't there yet: it names them and leads back.
#pragma once
#include "frame/views/ViewBase.h"

namespace Ovra {

class PlaceholderView : public ViewBase {
    COMPONENT(PlaceholderView, ViewBase)
public:
    Ovra::ViewType leadsTo = Ovra::ViewType::Initialize;  // when there is no way back

    void OnClickViewReturn() override;

    // For things on a screen that aren't there yet: a popup, until it is closed.
    static Routine ShowNotice(std::string textKey);

    static std::string NameOf(Ovra::ViewType type);  // "Idol Card List"

protected:
    Routine OnInitialize() override;
};

}  // namespace Ovra
