// Draws one picture into another, filling it. The source arrives as "_MainTex".
#pragma once

class Material;
class Target;
class Texture;

// Without target, to the screen. Without material, plainly; pass -1 is all passes, one after the other.
void CopyPicture(Texture* source, Target* target, Material* material = nullptr, int pass = -1);

// Opaque, over the device's present surface and viewport, perhaps turned clockwise by a quarter. For the window.
void DrawPictureOver(Texture& source, bool isTurned);
