/*
 * Turns sway texts into managers, colliders and bones on a figure, and writes such texts from a
 * figure. Installer goes through a text line by line: a heading picks or creates a component, and
 * the indented lines after it set its fields. It runs once per pass, because a bone's list can be
 * linked only to colliders that already exist. ImportAsync loads the texts, spreads the passes
 * over frames, lets InitSwayManager connect the bones and applies the soul's values last. Writer
 * does the reverse with the same word tables and sorts components into head or body by their
 * paths.
 */
#include "chara/model/SwayFileIO.h"

#include "assets/AssetBundleManager.h"
#include "chara/model/CharacterSoul.h"
#include "chara/model/JointBodyHead.h"
#include "chara/model/SwayBone.h"
#include "chara/model/SwayManager.h"
#include "chara/model/SwayText.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/core/Numbers.h"
#include "engine/core/Scenes.h"
#include "engine/core/Stopwatch.h"
#include "engine/core/Strings.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Files.h"

namespace Ovra::BoneLib {
namespace {

constexpr std::string_view HeadPath = "MODEL_00/BODY_SCALE/BASE/MUNE1/MUNE2/KUBI/ATAMA";
constexpr int64_t SliceTicks = Stopwatch::Frequency / 100;  // loading may take 10 ms of a frame

// All texts are read three times: for managers, for colliders, and then for the bones, which refer to colliders.
enum class Pass { Managers, Colliders, Bones };
constexpr Pass Passes[] = {Pass::Managers, Pass::Colliders, Pass::Bones};
// Indexed by Pass, so both must keep the same order.
constexpr std::string_view Headers[] = {"SwayManager", "SwayCollider", "SwayBone"};

// Removes inner spaces too, so a path loses any space within its node names. Dropping \r lets
// texts with Windows line ends work.
std::string WithoutSpaces(std::string_view text) {
    std::string bare(text);
    std::erase_if(bare, [](char c) { return c == ' ' || c == '\r'; });
    return bare;
}

// Reads the lines of one text in one pass.
class Installer {
public:
    // Keeps only a view of the text, which has to outlive the installer.
    Installer(Pass pass, SceneObject& figure, std::string_view text, const std::string& fileName, float skirtGuardOffset)
        : pass_(pass), figure_(&figure), text_(text), fileName_(fileName), skirtGuardOffset_(skirtGuardOffset) {}

    // Reads the next line; false at the end.
    bool Step() {
        if (text_.empty()) return false;
        const size_t end = text_.find('\n');
        const std::string_view line = text_.substr(0, end);
        text_.remove_prefix(end == text_.npos ? text_.size() : end + 1);
        const size_t colon = line.find(':');
        if (colon == line.npos) {
            if (!WithoutSpaces(line).empty()) Skip(line);
            return true;
        }
        const std::string_view behind = line.substr(colon + 1);
        // The value ends at a second colon: "type: Sphere: x" gives Sphere.
        const std::string key = WithoutSpaces(line.substr(0, colon)), value = WithoutSpaces(behind.substr(0, behind.find(':')));
        // The colon found above proves that line[0] exists. Indented lines are dropped while
        // component_ is null, which covers headings of other passes and nodes that weren't found.
        if (line[0] != ' ') Header(key, value);
        else if (component_) Property(key, value);
        return true;
    }

private:
    void Skip(std::string_view what) const { Log::Warning("Sway text " + fileName_ + ": can't use \"" + std::string(what) + "\""); }
    SceneObject* Find(std::string_view path) const { return figure_->Find(SwayFileIO::ReadPath(path)); }

    void Header(const std::string& key, const std::string& path) {
        // A heading outside the three, such as Top, leaves component_ as it is. Any of the three
        // clears it first, so that lines meant for another component can't change the last one.
        if (std::ranges::find(Headers, key) == std::end(Headers)) return;
        component_ = nullptr;
        if (key != Headers[int(pass_)]) return;
        SceneObject* node = Find(path);
        if (!node) return Skip(path);
        switch (pass_) {
            case Pass::Managers:
                // A node gets a manager or a bone, not both. Managers are read first, so where a
                // text names a node for both, the manager stays and the bone's lines are ignored,
                // unless the node had a bone before.
                if (node->Part<SwayBone>()) return;
                component_ = node->GetOrAdd<SwayManager>();
                static_cast<SwayManager*>(component_.Get())->fileName = fileName_;
                break;
            case Pass::Colliders: {
                // Counted before Add, so id is the collider's index on the node, the number after
                // # in a bone's list. Every heading adds a collider, while managers and bones are
                // reused.
                const int before = int(node->GetAll<SwayCollider>().size());
                auto* collider = node->Add<SwayCollider>();
                collider->id = before;
                collider->skirtGuardOffset = skirtGuardOffset_;
                component_ = collider;
                break;
            }
            case Pass::Bones:
                if (node->Part<SwayManager>()) return;
                component_ = node->GetOrAdd<SwayBone>();
                // A list with fewer lines than announced must not run on into the next bone.
                collidersLeft_ = 0;
                break;
        }
    }

    void Property(const std::string& key, const std::string& value) {
        const std::span<const SwayWord> words = pass_ == Pass::Managers    ? std::span<const SwayWord>(ManagerWords)
                                                : pass_ == Pass::Colliders ? std::span<const SwayWord>(ColliderWords)
                                                                           : std::span<const SwayWord>(BoneWords);
        const auto word = std::ranges::find_if(words, [&](const SwayWord& w) { return w.key == key; });
        if (word == words.end()) {
            if (pass_ == Pass::Bones) OfBone(static_cast<SwayBone&>(*component_), key, value);
            return;
        }
        if (word->use == SwayWord::WriteOnly) return;
        if (key == "bridgetgt") {
            static_cast<SwayCollider&>(*component_).bridgetgt = Find(value);
            return;
        }
        // Every word that is read must name a field that the class describes, since the result is
        // used unchecked.
        const Field* field = component_->Class().FindField(word->field);
        if (!ReadSwayValue(*field, *component_, key == "sideLink" ? SwayFileIO::ReadPath(value) : value)) return Skip(key + ":" + value);
        // Looks at the field and not the key, so each word that fills planeRotEuler also renews
        // planeRotQ. BecomeCapsule checks type and bridgetgt, so these must stand before
        // planeRotEuler in the text.
        if (word->field == std::string_view("planeRotEuler")) {
            auto& collider = static_cast<SwayCollider&>(*component_);
            collider.planeRotQ = Maths::Euler(collider.planeRotEuler);
            if (key == "planeRotEuler") BecomeCapsule(collider);
        }
    }

    // A bridge to a child never changes its length, so a capsule can replace it.
    static void BecomeCapsule(SwayCollider& collider) {
        // Applies only to a target directly below the node; a bridge to any other node is measured
        // again by CalcBridge, as its length can change.
        if (collider.type != SwayCollider::types::Bridge || !collider.bridgetgt || collider.bridgetgt->Parent() != collider.Host()) return;
        const float length = Maths::Distance(collider.bridgetgt->place.Position(), collider.Place().Position());
        collider.type = SwayCollider::types::Capsule;
        collider.axis = SwayCollider::typeaxis1::X;
        collider.distance = length / BodyScaleOf(FindBodyScale(*collider.Host()));
        collider.offset = {-0.5f * collider.distance, 0, 0};
    }

    // Reads keywords of older texts, and the list of colliders.
    void OfBone(SwayBone& bone, const std::string& key, const std::string& value) {
        // Whatever isn't "true" counts as false. For useLineCollider that changes nothing, while
        // isUseEachBoneForceSettings then chooses the manager's values.
        const bool isTrue = Strings::EqualIgnoringCase(value, "true");
        if (key == "useLineCollider") {
            if (isTrue) bone.type = SwayBone::hittypes::Line;
        } else if (key == "isUseEachBoneForceSettings") {
            bone.refParam = isTrue ? SwayBone::reftypes::Self : SwayBone::reftypes::Manager;
        } else if (key == "colliders") {
            // An unreadable count becomes 0, and the upper bound keeps a wrong number from
            // reserving huge amounts of memory. The assignment below also drops a list from an
            // earlier text.
            collidersLeft_ = std::clamp(Numbers::ParseInt(value).value_or(0), 0, 1000);
            bone.colliders.assign(collidersLeft_, {});
        } else if (collidersLeft_ > 0) {
            --collidersLeft_;
            const size_t hash = value.find('#');
            const auto index = Numbers::ParseInt(key);
            // Without # the first collider is meant: "A/B" gives 0, "A/B#2" gives 2, and "A/B#x"
            // is logged and leaves the entry empty.
            const auto number = hash == value.npos ? 0 : Numbers::ParseInt(value.substr(hash + 1));
            if (!index || *index < 0 || *index >= int(bone.colliders.size()) || !number) return Skip(key + ":" + value);
            SwayColliderSet& entry = bone.colliders[*index];
            entry.path = SwayFileIO::ReadPath(value.substr(0, hash));
            entry.n = *number;
            // The colliders exist by this pass. A missing node or index leaves c null, but path
            // and n stay, so Writer can still write the entry.
            if (SceneObject* node = figure_->Find(entry.path)) {
                const auto there = node->GetAll<SwayCollider>();
                entry.c = entry.n >= 0 && entry.n < int(there.size()) ? there[entry.n] : nullptr;
            }
        }
    }

    Pass pass_;
    Ref<SceneObject> figure_;
    std::string_view text_;
    std::string fileName_;
    float skirtGuardOffset_;
    Ref<SceneBehaviour> component_;  // the component that the present lines describe
    int collidersLeft_ = 0;
};

}  // namespace

// A path that already has BODY_SCALE doesn't contain the searched part, so converting twice does
// no harm and paths from Write can be read again.
std::string SwayFileIO::ReadPath(std::string_view path) { return Strings::Replace(path, "MODEL_00/BASE", "MODEL_00/BODY_SCALE/BASE"); }

// Doesn't connect the bones to managers; InitSwayManager has to follow for that.
void SwayFileIO::Install(std::string_view text, SceneObject& figure, const std::string& fileName, float skirtGuardOffset) {
    for (const Pass pass : Passes) {
        Installer installer(pass, figure, text, fileName, skirtGuardOffset);
        while (installer.Step()) {}
    }
}

// Takes its arguments by value, because references could dangle while the routine waits.
Routine SwayFileIO::ImportAsync(std::shared_ptr<JointBodyHead> jbh, Asset<Bundle> ABHead, Asset<Bundle> ABbody, std::string headName,
                                std::string bodyName, std::string charaId, float skirtGuardOffset) {
    struct Source {
        std::string name;
        Asset<Bundle> bundle;
        Asset<TextAsset> text;
        float skirtGuardOffset;
    };
    std::vector<Source> sources;
    // The body comes first in each pass, so where both texts set the same property of a manager or
    // bone, the head's value stays. Only colliders from the body's text get the skirt offset.
    if (!bodyName.empty()) sources.push_back({bodyName + "_sway", ABbody, nullptr, skirtGuardOffset});
    if (!headName.empty()) sources.push_back({headName + (jbh->isV2 ? "_v2_sway" : "_sway"), ABHead, nullptr, 0});
    for (Source& source : sources) {
        const auto loading = AssetBundles::AssetBundleManager::GetResourceAsync<TextAsset>(source.bundle, source.name);
        co_await loading;
        source.text = loading.Get();
    }

    Stopwatch slice;
    slice.Restart();
    // The passes form the outer loop, so a bone in one text can refer to a collider in the other.
    for (const Pass pass : Passes)
        for (const Source& source : sources) {
            if (!source.text) continue;
            const std::string text = source.text->Text();
            Installer installer(pass, *jbh->body, text, source.name, source.skirtGuardOffset);
            while (installer.Step()) {
                if (slice.ElapsedTicks() <= SliceTicks) continue;
                co_await NextFrame();
                slice.Restart();
            }
        }

    InitSwayManager(*jbh);
    // Must follow InitSwayManager, which copies the manager's forces to its bones and would
    // overwrite the soul's values.
    if (CharacterManager* manager = CharacterManager::Instance(); manager && !charaId.empty())
        ApplySoulToSwayBone(*jbh->body, manager->GetSoul(charaId));
}

void SwayFileIO::Import(std::shared_ptr<JointBodyHead> jbh, Asset<Bundle> ABHead, Asset<Bundle> ABbody, std::string headName, std::string bodyName,
                        std::string charaId) {
    ImportAsync(std::move(jbh), std::move(ABHead), std::move(ABbody), std::move(headName), std::move(bodyName), std::move(charaId)).RunToEnd();
}

// Sets values instead of adding to them, so repeated calls give the same result. UpdateParameters
// replaces them again in bones that follow their manager.
void SwayFileIO::ApplySoulToSwayBone(SceneObject& body, const CharacterSoul& soul) {
    for (SwayBone* bone : body.GetAllBelow<SwayBone>()) {
        if (!bone->Host()->Name().starts_with("OPAI")) continue;
        bone->stiffnessForce = soul.swayBreastStiffness.ValueOr(bone->stiffnessForce);
        bone->dragForce = soul.swayBreastDrag.ValueOr(bone->dragForce);
        bone->followForce = soul.swayBreastFollow.ValueOr(bone->followForce);
        bone->gravity.y = soul.swayBreastGravity.ValueOr(bone->gravity.y);
    }
}

// ---- resetting ----

void SwayFileIO::InitSwayManager(JointBodyHead& jbh) {
    // Managers come first, so the bones they gather already have their mgr and sideLink when their
    // own Init runs.
    jbh.swm.clear();
    for (SwayManager* manager : jbh.body->GetAllBelow<SwayManager>(Search::ActiveOnly)) {
        manager->Init(*jbh.body);
        jbh.swm.push_back(manager);
    }
    jbh.swb.clear();
    for (SwayBone* bone : jbh.body->GetAllBelow<SwayBone>(Search::ActiveOnly)) {
        bone->Init();
        jbh.swb.push_back(bone);
    }
}

void SwayFileIO::InitSwayBones(JointBodyHead& model) {
    for (SwayBone* bone : model.body->GetAllBelow<SwayBone>(Search::ActiveOnly)) bone->Init(model.GetInitRot(bone->Host()));
}

void SwayFileIO::ResetRot(JointBodyHead& jbh) {
    for (const Ref<SwayBone>& bone : jbh.swb)
        if (bone) bone->ResetRot();
}

void SwayFileIO::RemoveSwayComponents(SceneObject& obj) {
    const auto remove = [](const auto& components) {
        for (SceneBehaviour* component : components) Destroy(component);
    };
    remove(obj.GetAllBelow<SwayManager>(Search::ActiveOnly));
    remove(obj.GetAllBelow<SwayBone>(Search::ActiveOnly));
    remove(obj.GetAllBelow<SwayCollider>(Search::ActiveOnly));
}

// ---- writing ----

namespace {

// Builds the path from the node upward and leaves out the figure itself. A null node, or the
// figure, gives an empty path.
std::string PathIn(const SceneObject& figure, const SceneObject* node) {
    std::string path;
    for (; node && node != &figure; node = node->Parent()) path = path.empty() ? node->Name() : node->Name() + "/" + path;
    return path;
}

class Writer {
public:
    Writer(SceneObject& figure, bool isHead) : figure_(figure), isHead_(isHead) {}

    template <class T>
    void WriteAll(std::span<const SwayWord> words) {
        for (T* component : figure_.GetAllBelow<T>()) {
            if (component->Host() == &figure_) continue;
            const std::string path = PathIn(figure_, component->Host());
            // Everything on the head node or below it has HeadPath in its path and goes to the
            // head's text, the rest to the body's.
            if ((path.find(HeadPath) != path.npos) != isHead_) continue;
            text += std::string(component->Class().ShortName()) + ": " + path + "\n";
            for (const SwayWord& word : words)
                if (word.use != SwayWord::ReadOnly) Line(word.key, ValueOf(*component, word));
            // Stands last because Installer takes unknown words after "colliders" as entries until
            // the announced number is reached.
            if constexpr (std::is_same_v<T, SwayBone>) Colliders(*component);
        }
    }

    std::string text;

private:
    void Line(std::string_view key, const std::optional<std::string>& value) {
        if (value) text += "  " + std::string(key) + ": " + *value + "\n";
    }

    std::optional<std::string> ValueOf(const SceneBehaviour& component, const SwayWord& word) const {
        if (word.key == "bridgetgt") {
            const auto& collider = static_cast<const SwayCollider&>(component);
            if (collider.type != SwayCollider::types::Bridge) return std::nullopt;
            return PathIn(figure_, collider.bridgetgt);
        }
        if (word.key == "sideLink") {
            const SwayBone* neighbour = static_cast<const SwayBone&>(component).sideLink;
            if (!neighbour) return std::nullopt;
            return PathIn(figure_, neighbour->Host());
        }
        return WriteSwayValue(*component.Class().FindField(word.field), component);
    }

    void Colliders(const SwayBone& bone) {
        if (bone.colliders.empty()) return;
        Line("colliders", std::to_string(bone.colliders.size()));
        for (size_t i = 0; i < bone.colliders.size(); ++i) {
            const SwayColliderSet& entry = bone.colliders[i];
            const std::string path = entry.c ? PathIn(figure_, entry.c->Host()) : entry.path;
            // Unused entries get no line, but the count includes them and each line has its index,
            // so positions survive reading.
            if (!path.empty()) Line(std::to_string(i), path + "#" + std::to_string(entry.n));
        }
    }

    SceneObject& figure_;
    bool isHead_;
};

void WriteFile(const std::string& name, const std::string& objName, bool isHead) {
    SceneObject* figure = Scenes::FindObject(objName);
    if (!figure) return Log::Warning("Sway text " + name + ": there is no figure " + objName);
    const std::string path = SwayFileIO::FileOf(name);
    if (!Files::CreateFolder(path.substr(0, path.rfind('/'))) || !Files::Replace(path, SwayFileIO::Write(name, *figure, isHead)))
        Log::Error("Can't write " + path);
}

}  // namespace

std::string SwayFileIO::Write(const std::string& name, SceneObject& figure, bool isHead) {
    Writer writer(figure, isHead);
    writer.text = "Top: " + name + "\n";
    writer.WriteAll<SwayManager>(ManagerWords);
    writer.WriteAll<SwayCollider>(ColliderWords);
    writer.WriteAll<SwayBone>(BoneWords);
    return std::move(writer.text);
}

std::string SwayFileIO::FileOf(const std::string& name) { return Files::Join(Files::PersistentFolder(), "Ovra/Resources/" + name + "_sway.txt"); }

void SwayFileIO::Export(const std::string& headName, const std::string& bodyName) {
    // The head is part of the body's figure, so both texts come from the object named bodyName.
    ExportHead(headName, bodyName);
    ExportBody(bodyName, bodyName);
}
void SwayFileIO::ExportHead(const std::string& headName, const std::string& objName) { WriteFile(headName, objName, true); }
void SwayFileIO::ExportBody(const std::string& bodyName, const std::string& objName) { WriteFile(bodyName, objName, false); }

}  // namespace Ovra::BoneLib
