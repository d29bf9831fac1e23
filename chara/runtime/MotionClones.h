// Lets several dancers copy one dancer's motion, to save computing time.
#pragma once
#include <memory>

class SceneObject;

namespace Ovra {

class MotionClones {
public:
    MotionClones();
    ~MotionClones();

    void RegisterMotionCloneSource(SceneObject* go);
    void RegisterMotionCloneTarget(SceneObject* go);  // stops the object's own animation
    bool HasMotionCloneSource() const;
    void DeRegisterMotionClone();

protected:
    void CopyMotions();  // once a frame, after animation

private:
    struct Clones;
    std::unique_ptr<Clones> clones_;
};

}  // namespace Ovra
