// Snow, petals and the like in a story: the templates from their bundles, and their instances.
#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/core/Vector.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Bundle;
class Particles;

namespace Ovra {

class ADVParticleManager : public ADVSingletonSceneBehaviour<ADVParticleManager> {
    COMPONENT(ADVParticleManager, SceneBehaviour)
public:
    void Initialize() { dic_.clear(); }
    bool Extract(Bundle* bundle, const std::string& name);  // false if the bundle holds no template. Ignores later templates of the same name

    void Create(const std::string& name, Vector3 localPosition) const;  // starts the particles as if they had already run for a while
    Particles* Find(std::string_view name) const;                       // null before Create and after Destroy
    void PauseAll(bool isPaused) const;
    void Clear(std::string_view name) const;
    void Destroy(std::string_view name) const;

private:
    static SceneObject* Group();
    std::map<std::string, Asset<SceneObject>, std::less<>> dic_;
};

}  // namespace Ovra
