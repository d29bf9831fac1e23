// Lets several dancers copy the motion of one, where a device is slow.
#pragma once
#include <memory>

class SceneObject;

namespace Ovra {

class MotionClones {
public:
    MotionClones();
    ~MotionClones();

    void RegisterMotionCloneSource(SceneObject* go);
    void RegisterMotionCloneTarget(SceneObject* go);  // its own animation rests from here on
    bool HasMotionCloneSource() const;
    void DeRegisterMotionClone();

protected:
    void CopyMotions();  // once a frame, after animation

private:
    struct Clones;
    std::unique_ptr<Clones> clones_;
};

}  // namespace Ovra
