/*
 * Turns the JSON table of expression weights into one FaceBlendParam per idol, and lists the
 * fields of the three data types. A wrong index, a wrong number of values or a text that isn't a
 * number ends the whole load with an exception, so callers never get half a table.
 */
#include "chara/runtime/FaceBlendParam.h"

#include <stdexcept>

#include "engine/core/Numbers.h"
#include "engine/data/JsonValue.h"

namespace Ovra {
namespace {

float Number(const JsonValue& value) {
    if (const auto number = Numbers::ParseFloat(value.Text())) return *number;
    throw std::runtime_error("face: \"" + std::string(value.Text()) + "\" is not a number");
}

}  // namespace

std::vector<FaceBlendParam> FaceBlendParam::BlendParamLoad(std::string_view json) {
    std::vector<FaceBlendParam> all;
    for (const JsonValue& idol : JsonValue::Parse(json)) {
        FaceBlendParam& param = all.emplace_back();
        for (const JsonValue& face : idol["face"]) {
            const auto index = Numbers::ParseInt(face["index"].Text());
            const JsonValue open = face["open"], close = face["close"];
            if (!index || *index < 1 || *index > Expressions) throw std::runtime_error("face: there is no such expression");
            // A list may be shorter than 33; the weights it leaves out stay 0. Extra values in
            // close are ignored.
            if (open.Size() > MeshBlendParam::Count || close.Size() < open.Size()) throw std::runtime_error("face: wrong number of values");
            MeshBlendParam& expression = param.expressions[*index - 1];
            for (size_t i = 0; i < open.Size(); ++i) {
                expression.param32open[i] = Number(open[i]);
                expression.param32close[i] = Number(close[i]);
            }
            // An idol whose lists are all empty keeps an empty cid, so FaceCtrl::Init can't find
            // her by her code.
            if (open.Size()) param.cid = idol["id"].Text();
        }
    }
    return all;
}

}  // namespace Ovra

DESCRIBE(Ovra::MeshBlendParam, FIELDS(param32open, param32close))
DESCRIBE(Ovra::FaceBlendParam, FIELDS(cid, expressions))
DESCRIBE(Ovra::Live::FaceScrObj, FIELDS(charaParams))
