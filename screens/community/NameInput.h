// The field in which a new player types the producer's name, and the popup that asks for confirmation.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth {

class InputFieldWrap;
class NameInputContent;

class NameInput : public SceneBehaviour {
    COMPONENT(NameInput, SceneBehaviour)
public:
    Ref<InputFieldWrap> irInputtField;

    void OnEndEdit();
    void OnDecied();

private:
    NameInputContent& Content() const;
    void SetEnable(bool enable) const;
    Routine _SetSelfProfile(std::string iName);  // if the server allows the name, stores it on the device and closes the popup
};

}  // namespace Ovra::Lumeth
