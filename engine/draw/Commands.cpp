/*
 * Records parts of shapes with their materials and draws them in that order. Run checks each entry
 * again, because the handles don't keep things alive and a shape may have fewer parts by then.
 */
#include "engine/draw/Commands.h"

DESCRIBE(Commands)

Asset<Commands> Commands::Make(std::string name) {
    Asset<Commands> commands(new Commands);
    commands->SetName(std::move(name));
    return commands;
}

void Commands::Draw(Shape* shape, Material* material, int part, int pass) {
    if (shape && material) items_.push_back({shape, material, part, pass});
}

void Commands::Run() const {
    for (const Item& item : items_) {
        Shape* shape = item.shape.Get();
        Material* material = item.material.Get();
        if (!shape || !material || !shape->IsRunning() || shape->IsDoomed()) continue;
        if (item.part < 0 || item.part >= shape->PartCount()) continue;
        // A negative pass leaves the choice of passes to DrawPart.
        if (item.pass < 0) shape->DrawPart(item.part, *material);
        else shape->DrawPart(item.part, *material, item.pass);
    }
}
