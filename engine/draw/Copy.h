// Fills a target or the current viewport with a picture.
#pragma once

class Material;
class Target;
class Texture;

// The material gets `source` as "_MainTex". Null target: the screen. Null material: a plain copy. Pass -1: all passes, one after the other.
void CopyPicture(Texture* source, Target* target, Material* material = nullptr, int pass = -1);

void LayPicture(Texture& source);  // over what the screen shows; that stays visible where the picture is transparent

// Fills the current viewport with a picture, without transparency. `isTurned` turns it clockwise by 90 degrees. Only Window uses it.
void DrawPictureOver(Texture& source, bool isTurned);
