// Copies an object many times, and places objects in lines and grids.
#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Vyxo {

enum class AxisType { Vertical, Horizontal };
// AdsorptionEdge spreads the objects so that the first and the last touch the edges.
enum class VerticalType { Top, Center, Bottom, AdsorptionEdge };
enum class HorizontalType { Left, Center, Right, AdsorptionEdge };
enum class ElementStartCornerType { UpperLeft, UpperRight, LowerLeft, LowerRight };
ENUM_NAMES(AxisType)
ENUM_NAMES(VerticalType)
ENUM_NAMES(HorizontalType)
ENUM_NAMES(ElementStartCornerType)

constexpr bool IsRight(ElementStartCornerType corner) {
    return corner == ElementStartCornerType::UpperRight || corner == ElementStartCornerType::LowerRight;
}
constexpr bool IsUpper(ElementStartCornerType corner) {
    return corner == ElementStartCornerType::UpperLeft || corner == ElementStartCornerType::UpperRight;
}

using ObjectList = std::vector<Ref<SceneObject>>;
using Objects = std::span<const Ref<SceneObject>>;

namespace VyxoEngineSceneObjectUtility {

ObjectList BulkCloneSceneObject(const SceneObject* iBaseObject, SceneObject* iParentObject, int iCloneVal);
// "Row{Index:3}" counts up from 3. If the format has any other brace, changes no name and returns false.
bool RenameSceneObjects(Objects iObjectList, std::string_view iNameFormat);

// The space that remains in a field after this many objects and the gaps between them.
Vector2 GetRemainSpace(Vector2 iFieldSize, Vector2 iObjectSize, Vector2 iSpacing, IntVector2 iColumnRowVal);

// In the functions below, a position is that of an object's pivot, relative to its anchors.

// Places objects in groups of iGroupVal, beginning at iBasePosition. The objects of a group follow each other along iBaseAxis, to the
// right or upwards unless flipped. If x or y of iObjectSize is 0, all objects keep their x or y.
void ReplaceSceneObjects(Objects iObjectList, Vector2 iObjectSize, int iGroupVal, Vector2 iBasePosition, Vector2 iSpacing, AxisType iBaseAxis,
                         bool iVerticalFlip, bool iHorizontalFlip);
// Places them as a grid in a field, and anchors them to the start corner of their parent.
void ReplaceSceneObjects(Objects iObjectList, Vector2 iObjectSize, IntVector2 iColumnRowVal, Vector2 iFieldSize, Vector2 iSpacing, Vector2 iOffset,
                         ElementStartCornerType iElementStartCorner, AxisType iBaseAxis, VerticalType iVerticalAlignment,
                         HorizontalType iHorizontalAlignment);
// Places them in one column or row. If flipped, it begins at the top or at the right.
void ReplaceVerticalSceneObjects(Objects iObjectList, float iObjectHeight, float iFieldHeight, float iSpacing, float iOffset, bool iFlipFlg,
                                 VerticalType iVerticalAlignment);
void ReplaceHorizontalSceneObjects(Objects iObjectList, float iObjectWidth, float iFieldWidth, float iSpacing, float iOffset, bool iFlipFlg,
                                   HorizontalType iHorizontalAlignment);

}  // namespace VyxoEngineSceneObjectUtility
}  // namespace Vyxo
