/*
 * Reads single settings out of a JSON object and checks them. The lookups go through operator[],
 * which notes each name in asked_ before it looks for the value. CheckAsked compares the object's
 * members with these names, so it has to come after the last lookup, or it refuses valid settings.
 */
#include "tools/shared/Details.h"

#include "engine/core/Format.h"
#include "tools/shared/Picture.h"

namespace tools {

// `usual` isn't checked: if the setting is missing, it is returned even if it lies outside of the
// range.
float Details::Number(const char* name, float usual, float least, float most) const {
    const JsonValue value = (*this)[name];
    const float number = float(value.Number(usual));
    if (value && (!value.IsNumber() || number < least || number > most))
        throw std::runtime_error(Format("\"{0}\" is a number from {1} to {2}", name, least, most));
    return number;
}

bool Details::Flag(const char* name) const {
    const JsonValue value = (*this)[name];
    if (value && value.Type() != JsonValue::Kind::Flag) throw std::runtime_error("\"" + std::string(name) + "\" is true or false");
    return value.Flag();
}

Color Details::ColorOf(const char* name, const Color& usual) const {
    const JsonValue value = (*this)[name];
    return value ? FromHex(value.Text()) : usual;
}

std::string_view Details::Choice(const char* name, std::initializer_list<std::string_view> choices) const {
    const JsonValue value = (*this)[name];
    if (!value) return *choices.begin();
    const auto* const choice = std::ranges::find(choices, value.Text());
    if (choice == choices.end()) throw std::runtime_error(NoSuch(name, value.Text(), choices, std::identity()));
    // Returns the caller's own view, not one into the JSON text.
    return *choice;
}

void Details::CheckAsked() const {
    for (const JsonValue& member : text_)
        if (!asked_.contains(member.Key())) throw std::runtime_error(NoSuch("option", member.Key(), asked_, std::identity()));
}

}  // namespace tools
