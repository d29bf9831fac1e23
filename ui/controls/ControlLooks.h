// How a control looks in each of its states.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/draw/Sprite.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {

enum StatusType { STATUS_NONE, STATUS_ENTER, STATUS_PRESS, STATUS_INVALID };  // normal, pointer over it, pressed, disabled
ENUM_NAMES(StatusType)

struct ImageInfo {
    RECORD(ImageInfo)
    Ref<::Image> Target;
    Asset<::Sprite> Sprite;
    ::Color Color{1, 1, 1, 1};
};

struct TextInfo {
    RECORD(TextInfo)
    Ref<::Text> Target;
    std::string TextKey;  // "key" or "key(a,b)"; empty: that of the normal state
    ::Color Color{1, 1, 1, 1};
};

// For each state, lists the images or texts that change. Those that aren't listed keep the look of the previous state.
template <class Info>
struct SetInfo {
    std::vector<Info> Base, MouseEnter, Press, Invalid;

    std::vector<Info>* operator[](int status) {
        std::vector<Info>* lists[] = {&Base, &MouseEnter, &Press, &Invalid};
        return status >= 0 && status < 4 ? lists[status] : nullptr;
    }
    template <class Target>
    Info* Find(const Target* target, int status) {
        if (std::vector<Info>* list = (*this)[status])
            for (Info& info : *list)
                if (info.Target == target) return &info;
        return nullptr;
    }
};
struct ImageSetInfo : SetInfo<ImageInfo> {
    RECORD(ImageSetInfo)
};
struct TextSetInfo : SetInfo<TextInfo> {
    RECORD(TextSetInfo)
    // Sets the key of the normal state, which the other states then use, too.
    void SetKey(size_t index, const std::string& textKey);
};

}  // namespace Vyxo::CustomGUI
