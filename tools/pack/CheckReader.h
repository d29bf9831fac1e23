// Reads an asset to find faults in it, and records what it refers to.
#pragma once
#include "tools/pack/Packer.h"

namespace tools::pack {

class CheckReader : public AssetReader {
public:
    CheckReader(Packer& packer, const Packer::Found& found, Packer::Check& check);

    JsonValue Json() override;
    Asset<Object> Get(std::string_view path, const ClassInfo& type, const JsonValue& place) override;
    AssetReader* Open(std::string_view path, const ClassInfo& type, const JsonValue& place) override;
    void Fault(std::string_view what, const JsonValue& place = {}) override;
    bool IsOnlyChecked() const override { return true; }
    // Lets assets that refer to each other in a circle be read: Packer::Read finds the unfinished
    // object under this key instead of starting the same asset again without end.
    void Publish(const Asset<Object>& unfinished) override { packer_.read_[found_.Key()] = unfinished; }

private:
    Packer::Found LookUp(std::string_view path, const ClassInfo& type, const JsonValue& place);

    Packer& packer_;
    Packer::Found found_;
    Packer::Check& check_;
    // Owns the readers that Open returns as plain pointers. They stay where they are when the
    // vector grows, and live as long as this reader.
    std::vector<std::unique_ptr<CheckReader>> opened_;
};

}  // namespace tools::pack
