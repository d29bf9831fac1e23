#include "ui/core/VyxoEngineSceneObjectUtility.h"

#include <charconv>
#include <optional>

namespace Vyxo {

DESCRIBE_ENUM(AxisType, Vertical, Horizontal)
DESCRIBE_ENUM(VerticalType, Top, Center, Bottom, AdsorptionEdge)
DESCRIBE_ENUM(HorizontalType, Left, Center, Right, AdsorptionEdge)
DESCRIBE_ENUM(ElementStartCornerType, UpperLeft, UpperRight, LowerLeft, LowerRight)

namespace VyxoEngineSceneObjectUtility {

ObjectList BulkCloneSceneObject(const SceneObject* iBaseObject, SceneObject* iParentObject, int iCloneVal) {
    ObjectList clones;
    clones.reserve(size_t(std::max(iCloneVal, 0)));
    const Vector3 scale = iBaseObject->place.LocalScale();
    for (int i = 0; i < iCloneVal; ++i) {
        SceneObject* clone = Clone(iBaseObject, iParentObject, true);
        clone->place.SetLocalScale({scale.x, scale.y, 1});
        clone->place.SetRotation(iBaseObject->place.Rotation());
        clones.emplace_back(clone);
    }
    return clones;
}

bool RenameSceneObjects(Objects iObjectList, std::string_view iNameFormat) {
    constexpr std::string_view Head = "{Index:", Digits = "0123456789";
    std::string_view before = iNameFormat, after;
    int index = 0;
    const size_t begin = iNameFormat.find(Head);
    if (begin != std::string_view::npos) {
        const std::string_view rest = iNameFormat.substr(begin + Head.size());
        const size_t end = rest.find_first_not_of(Digits);
        if (end == std::string_view::npos || rest[end] != '}') return false;
        if (std::from_chars(rest.data(), rest.data() + end, index).ec != std::errc()) return false;
        before = iNameFormat.substr(0, begin);
        after = rest.substr(end + 1);
    }
    if ((std::string(before) + std::string(after)).find_first_of("{}") != std::string::npos) return false;
    for (const Ref<SceneObject>& object : iObjectList) {
        std::string name(before);
        if (begin != std::string_view::npos) name.append(std::to_string(index++)).append(after);
        object->SetName(std::move(name));
    }
    return true;
}

Vector2 GetRemainSpace(Vector2 iFieldSize, Vector2 iObjectSize, Vector2 iSpacing, IntVector2 iColumnRowVal) {
    const auto remain = [](float field, float object, float spacing, int count) {
        return field - float(count) * (object + spacing) + (count > 0 ? spacing : 0);
    };
    return {remain(iFieldSize.x, iObjectSize.x, iSpacing.x, iColumnRowVal.x), remain(iFieldSize.y, iObjectSize.y, iSpacing.y, iColumnRowVal.y)};
}

namespace {

enum class Alignment { Start, Center, End, Edges };  // Start is the side from which objects are placed

Alignment Seen(int alignment, bool isFlipped) {  // takes a VerticalType or HorizontalType: 0 and 2 are the two sides
    switch (alignment) {
        case 1: return Alignment::Center;
        case 3: return Alignment::Edges;
        default: return (alignment == 0) != isFlipped ? Alignment::Start : Alignment::End;
    }
}
// Unflipped columns begin at the bottom, while VerticalType begins with Top.
Alignment Seen(VerticalType alignment, bool isFlipped) { return Seen(int(alignment), !isFlipped); }
Alignment Seen(HorizontalType alignment, bool isFlipped) { return Seen(int(alignment), isFlipped); }

// Returns where a line of objects begins. For Edges, also widens the spacing.
float Align(Alignment alignment, bool isFlipped, float remain, int count, float& spacing) {
    const float way = isFlipped ? -1 : 1;
    switch (alignment) {
        case Alignment::Start: return 0;
        case Alignment::Center: return remain * way / 2;
        case Alignment::End: return remain * way;
        case Alignment::Edges: break;
    }
    if (count > 1) spacing += remain / float(count - 1);
    return 0;
}

void Hang(Objects objects, std::optional<float> x, std::optional<float> y) {
    for (const Ref<SceneObject>& object : objects) {
        Rectangle& rect = *object->place.Rect();
        const Vector2 min = rect.AnchorMin(), max = rect.AnchorMax();
        rect.SetAnchors({x.value_or(min.x), y.value_or(min.y)}, {x.value_or(max.x), y.value_or(max.y)});
    }
}

}  // namespace

void ReplaceSceneObjects(Objects iObjectList, Vector2 iObjectSize, int iGroupVal, Vector2 iBasePosition, Vector2 iSpacing, AxisType iBaseAxis,
                         bool iVerticalFlip, bool iHorizontalFlip) {
    if (iGroupVal <= 0) return;
    const Vector2 step = (iObjectSize + iSpacing) * Vector2(iHorizontalFlip ? -1 : 1, iVerticalFlip ? -1 : 1);
    const Vector2 across(step.x, 0), up(0, step.y);
    const Vector2 inGroup = iBaseAxis == AxisType::Horizontal ? across : up, toNext = iBaseAxis == AxisType::Horizontal ? up : across;
    Vector2 group = iBasePosition, position = group;
    int placed = 0;
    for (const Ref<SceneObject>& object : iObjectList) {
        Rectangle& rect = *object->place.Rect();
        const Vector2 now = rect.AnchoredPosition();
        rect.SetAnchoredPosition({iObjectSize.x > 0 ? position.x : now.x, iObjectSize.y > 0 ? position.y : now.y});
        if (++placed < iGroupVal) {
            position += inGroup;
        } else {
            position = group += toNext;
            placed = 0;
        }
    }
}

void ReplaceSceneObjects(Objects iObjectList, Vector2 iObjectSize, IntVector2 iColumnRowVal, Vector2 iFieldSize, Vector2 iSpacing, Vector2 iOffset,
                         ElementStartCornerType iElementStartCorner, AxisType iBaseAxis, VerticalType iVerticalAlignment,
                         HorizontalType iHorizontalAlignment) {
    if (!iColumnRowVal.x || !iColumnRowVal.y) return;
    const bool isRight = IsRight(iElementStartCorner), isUpper = IsUpper(iElementStartCorner);
    Hang(iObjectList, isRight, isUpper);
    const Vector2 remain = GetRemainSpace(iFieldSize, iObjectSize, iSpacing, iColumnRowVal);
    const Vector2 base = iOffset + Vector2(Align(Seen(iHorizontalAlignment, isRight), isRight, remain.x, iColumnRowVal.x, iSpacing.x),
                                           Align(Seen(iVerticalAlignment, isUpper), isUpper, remain.y, iColumnRowVal.y, iSpacing.y));
    ReplaceSceneObjects(iObjectList, iObjectSize, iBaseAxis == AxisType::Horizontal ? iColumnRowVal.x : iColumnRowVal.y, base, iSpacing, iBaseAxis,
                        isUpper, isRight);
}

void ReplaceVerticalSceneObjects(Objects iObjectList, float iObjectHeight, float iFieldHeight, float iSpacing, float iOffset, bool iFlipFlg,
                                 VerticalType iVerticalAlignment) {
    const int count = int(iObjectList.size());
    Hang(iObjectList, {}, iFlipFlg);
    const float remain = GetRemainSpace({0, iFieldHeight}, {0, iObjectHeight}, {0, iSpacing}, {0, count}).y;
    const float start = iOffset + Align(Seen(iVerticalAlignment, iFlipFlg), iFlipFlg, remain, count, iSpacing);
    ReplaceSceneObjects(iObjectList, {0, iObjectHeight}, 1, {0, start}, {0, iSpacing}, AxisType::Horizontal, iFlipFlg, false);
}

void ReplaceHorizontalSceneObjects(Objects iObjectList, float iObjectWidth, float iFieldWidth, float iSpacing, float iOffset, bool iFlipFlg,
                                   HorizontalType iHorizontalAlignment) {
    const int count = int(iObjectList.size());
    Hang(iObjectList, iFlipFlg, {});
    const float remain = GetRemainSpace({iFieldWidth, 0}, {iObjectWidth, 0}, {iSpacing, 0}, {count, 0}).x;
    const float start = iOffset + Align(Seen(iHorizontalAlignment, iFlipFlg), iFlipFlg, remain, count, iSpacing);
    ReplaceSceneObjects(iObjectList, {iObjectWidth, 0}, 1, {start, 0}, {iSpacing, 0}, AxisType::Vertical, false, iFlipFlg);
}

}  // namespace VyxoEngineSceneObjectUtility
}  // namespace Vyxo
