/*
 * Runs the greeting: it prepares tables, room and idols, lets them act, and then moves on to the
 * login bonus. GreetingView passes its life cycle on to GreetingViewImpl, which does the work.
 * Everything meets in readyToFinish, which the center idol's voice or the skip button sets and on
 * which SkipControl and LeaveControl wait. Preparation is a chain in which the date determines the
 * idols and the room's light, and the room must exist before the idols. If no center idol could be
 * made, the view jumps on at once. TerminateImpl takes everything down again.
 */
#include "home/screen/GreetingView.h"

#include <algorithm>

#include "assets/AssetBundleManager.h"
#include "catalog/IdolUtility.h"
#include "chara/acts/Importer.h"
#include "chara/runtime/CharItemManager.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/motion/StateController.h"
#include "frame/data/SequenceManager.h"
#include "frame/data/TimeUtility.h"
#include "home/scene/LumethCamera.h"
#include "home/screen/GreetingCharacter.h"
#include "rooms/LumethUtil.h"
#include "rooms/Room.h"
#include "rooms/RoomManager.h"
#include "rooms/RoomObjManager.h"
#include "rooms/WaitMonitor.h"
#include "session/GameData.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Greeting {

using namespace Home;

namespace {

constexpr const char* SystemCamera = "/LumethSystem/Camera";
// How many idols are drawn to stand around those in the middle.
constexpr size_t Others = 3;
constexpr float PanRange = 30, SkipAfter = 1, SkipFade = 0.3f;
constexpr int AroundTwo = 2;  // the arrangement for two idols with a birthday: nobody stands behind them
// Ids of GreetingPatternSetting rows for the idols in the middle; the places of the others come
// from the arrangement.
enum Pattern { Center = 7, Birthday = 8, BirthdayFirst = 9, BirthdaySecond = 10 };

}  // namespace

// Defined here, where GreetingCharacter is a complete type, because the list of characters owns
// them through unique_ptr.
GreetingViewImpl::GreetingViewImpl() = default;
GreetingViewImpl::~GreetingViewImpl() = default;

bool GreetingViewImpl::InitParam::Contains(int idol) const {
    return std::ranges::count(birthdayIdolIds, idol) || std::ranges::count(centerIdolIds, idol) || std::ranges::count(otherIdolIds, idol);
}

// ---- preparing ----

Routine GreetingViewImpl::InitializeImpl() {
    // Hidden until SkipControl shows it, which also keeps the return button without effect until
    // then.
    skipButton->Host()->SetActive(false);
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    co_await Sonex::SoundManager::Instance()->initialize();
    co_await CharItemManager::Init();
    co_await RoomObjManager::Init();
    co_await RoomManager::Init();
    co_await LoadActScript();
    greetingMotionCategoryData = co_await LoadTable<GreetingMotionCategory>("greeting_motion_category");
    arrangementData = co_await LoadTable<GreetingArrangement>("greeting_arrangement");
    patternSettingData = co_await LoadTable<GreetingPatternSetting>("greeting_pattern_setting");
    motionScript = co_await LoadTable<GreetingMotionScript>("greeting_motion_script");
    if (!actScript || !motionScript) co_return;  // the idols need both to act

    const auto game = GameData::Instance();
    co_await game->StartRoutine(game->UpdateLumethGameData(true, false));
    // A date that is already set is kept. Month and day select the birthdays, the hour selects the
    // room's time of day.
    if (!targetDate_) {
        const DateTime now = TimeUtility::GetNowTime().ToLocal();
        targetDate_ = {now.Month(), now.Day(), now.Hour()};
    }
    if (!initParam_) ChooseIdols();
    co_await LoadRoom();
    if (!room_) co_return;

    Clone(lumethTextWindow.Get(), Host()->Find("LumethTextWindowLayer"));
    if (const auto window = Resources::Get<SceneObject>("Lumeth/Home/LumethTextWindow")) Clone(window.Get(), Host());
    co_await CreateCharacters();
    // Only the center idol's voice can end the greeting by itself, so the others alone don't count
    // as a greeting.
    isThere_ = std::ranges::any_of(characters_, [](const auto& character) { return character->IsCenter(); });
    // Started only after all have loaded, so that their clocks begin together and the delays of
    // their places hold relative to each other.
    for (const auto& character : characters_) character->PlayStart();
}

Routine GreetingViewImpl::LoadActScript() {
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, "zoq_act_login.engine3d", LumethLoadUtil::Target::Default, true);
    co_await handle->LoadAssetAsync("Lumeth/zoq_act_login");
    const auto text = handle->Get<TextAsset>();
    if (!text) co_return;
    // The script is built from the text here, so the bundle can be unloaded below, unlike those of
    // the tables.
    actScript = CharaLumethActScript::Internal::Importer::Import(text->Text());
    co_await NextFrame();
    handle->UnloadBundle();
}

template <class T>
RoutineOf<Asset<T>> GreetingViewImpl::LoadTable(std::string name) {
    const auto handle = LumethLoadUtil::CreateHandle(Wanted::Optional, name + ".engine3d", LumethLoadUtil::Target::Default, true);
    co_await handle->LoadAssetAsync("Greeting/" + name);
    // The handle is kept because the table is used for as long as the view is open; TerminateImpl
    // unloads it.
    handles_.push_back(handle);
    co_return handle->template Get<T>();
}

void GreetingViewImpl::ChooseIdols() {
    // Must exist before the first draw, since LotCharacter checks it for idols already chosen.
    initParam_ = InitParam();
    const std::vector<int> birthdays = LumethUtil::GetBirthdayIdols(targetDate_->month, targetDate_->day, true);
    // One or two birthday idols take the middle. With none, or with three or more, one idol is
    // drawn for the center instead.
    if (birthdays.size() == 1 || birthdays.size() == 2) initParam_->birthdayIdolIds = birthdays;
    else initParam_->centerIdolIds = {LotCharacter(true)};
    if (birthdays.size() == 2) initParam_->arrangement_id = AroundTwo;
    // Each idol is added before the next draw, so nobody is drawn twice. When no one is left the
    // draw gives 0, which is skipped, and the list ends up shorter.
    for (size_t i = 0; i < Others; ++i)
        if (const int idol = LotCharacter(false)) initParam_->otherIdolIds.push_back(idol);
}

int GreetingViewImpl::LotCharacter(bool isCenter) const {
    std::vector<int> idols;
    for (const auto& status : IdolUtility::GetStatusList())
        if (isCenter || !initParam_->Contains(status.mst_idol_id)) idols.push_back(status.mst_idol_id);
    // The index is valid only because Random::Int leaves out its upper bound. The result is 0 if
    // there is nobody to choose from.
    return idols.empty() ? 0 : idols[size_t(Random::Int(0, int(idols.size())))];
}

Routine GreetingViewImpl::LoadRoom() {
    const auto param = std::make_shared<RoomManager::CreateParam>();
    param->room_id = targetRoomId_;
    param->mode = RoomManager::CreateMode::Greeting;
    param->time_of_day = RoomManager::Hour2TimeOfDay(targetDate_->hour);
    co_await RoomManager::LoadRoomScene(Wanted::Optional, param);
    room_ = RoomManager::GetRoom(targetRoomId_);
    if (!room_) co_return;
    orgCamera_ = Scenes::FindObject(SystemCamera);
    // The system camera rests while the room's own camera is in use; TerminateImpl switches it on
    // again.
    if (orgCamera_) orgCamera_->SetActive(false);
    Camera* camera = room_->GetRoomCamera();
    roomCamera_ = camera->Host();
    CharacterManager::Instance()->RegisterCamera(camera);
    co_await WaitMonitor::Settled();

    auto* turning = roomCamera_->GetOrAdd<LumethCamera>();
    turning->parameter.panRange = PanRange;
    turning->enableControl = turning->centering = true;
}

Routine GreetingViewImpl::CreateCharacters() {
    const auto& birthdays = initParam_->birthdayIdolIds;
    // With two birthdays only the first idol counts as the center, so the greeting's end depends
    // on her line alone.
    if (birthdays.size() == 2) {
        co_await CreateCharacter(birthdays[0], BirthdayFirst, true);
        co_await CreateCharacter(birthdays[1], BirthdaySecond, false);
    } else if (birthdays.size() == 1) co_await CreateCharacter(birthdays[0], Birthday, true);
    else if (!initParam_->centerIdolIds.empty()) co_await CreateCharacter(initParam_->centerIdolIds[0], Center, true);

    if (!arrangementData || arrangementData->sheets.empty() || arrangementData->sheets[0].list.empty()) co_return;
    const auto& rows = arrangementData->sheets[0].list;
    auto row = std::ranges::find(rows, initParam_->arrangement_id, &GreetingArrangement::Row::id);
    // Id 0 means that no arrangement was asked for. Then, or if the id isn't in the table, a
    // random row is taken and its id is stored.
    if (initParam_->arrangement_id == 0 || row == rows.end()) {
        row = rows.begin() + Random::Int(0, int(rows.size()));
        initParam_->arrangement_id = row->id;
    }
    // Places and idols are paired by index. With places 3, 0, 5 the first idol gets 3, the third
    // gets 5, and the second doesn't appear instead of moving up. The shorter list sets the limit.
    for (size_t i = 0; i < row->pattern_id.size() && i < initParam_->otherIdolIds.size(); ++i)
        if (row->pattern_id[i] != 0) co_await CreateCharacter(initParam_->otherIdolIds[i], row->pattern_id[i], false);
}

Routine GreetingViewImpl::CreateCharacter(int idol, int pattern, bool isCenter) {
    if (idol == 0) co_return;
    // Held by pointer so that its address stays the same when the list grows: the actor's receiver
    // and the script component both point to it.
    auto character = std::make_unique<GreetingCharacter>();
    co_await character->Init(this, idol, pattern, isCenter);
    if (character->IsThere()) characters_.push_back(std::move(character));
}

// ---- while it is open ----

Routine GreetingViewImpl::BeginViewImpl(std::any jumpParam) {
    if (const auto animator = room_->Host()->Get<StateController>()) animator->Play("Start");
    Sonex::SoundManager::Instance()->playDirectBGM("bgm_system", "lumeth_login_day", 0, false);
    // Cleared before the two routines start, as both would otherwise run through at once.
    readyToFinish = false;
    StartRoutine(SkipControl());
    StartRoutine(LeaveControl(std::move(jumpParam)));
    co_await EndOfFrame();
}

Routine GreetingViewImpl::SkipControl() {
    co_await Seconds(SkipAfter);
    ShowSoftly(skipButton->Host(), true, SkipFade);
    co_await Until([this] { return readyToFinish; });
    ShowSoftly(skipButton->Host(), false, SkipFade);
}

void GreetingViewImpl::OnClickSkipButton() {
    SystemSounds::Play(SEType::Decide);
    // Sets the same flag as the end of the center idol's line, so leaving takes one path and
    // pressing again changes nothing.
    readyToFinish = true;
}

// The parameter given to this view is handed on to the login bonus, so it isn't lost on the way.
Routine GreetingViewImpl::LeaveControl(std::any jumpParam) {
    co_await Until([this] { return readyToFinish; });
    if (const auto views = ViewManager::Instance()) views->JumpView(ViewType::LoginBonus, std::move(jumpParam));
    co_await EndOfFrame();
}

void GreetingViewImpl::EndViewImpl() { GameData::Instance()->isFromEntrance = true; }

Routine GreetingViewImpl::TerminateImpl() {
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopSE();
    // The idols leave one after another and before the room is unloaded, because their objects are
    // children of the room's object. The tables and their bundles go last.
    for (const auto& character : characters_) co_await character->Exit();
    characters_.clear();
    CharacterManager::Instance()->ReleaseResources();
    if (orgCamera_) orgCamera_->SetActive(true);
    RoomManager::UnloadRoomScene(targetRoomId_);
    for (const auto& handle : handles_) handle->UnloadBundle();
    handles_.clear();
    greetingMotionCategoryData = nullptr;
    arrangementData = nullptr;
    patternSettingData = nullptr;
    motionScript = nullptr;
}

// ---- the view ----

Routine GreetingView::OnInitialize() {
    SequenceManager::Instance()->OnViewStart(SequenceManager::Mode::Greeting);
    greetingViewImpl_ = Host()->Get<GreetingViewImpl>();
    co_await greetingViewImpl_->InitializeImpl();
    // The greeting is optional: if preparation stopped early or the center idol is absent, the
    // login bonus still follows with the same parameter.
    if (!greetingViewImpl_->IsThere()) JumpView(Ovra::ViewType::LoginBonus, Given());
}

Routine GreetingView::OnBeginView() { co_await greetingViewImpl_->BeginViewImpl(Given()); }

// Does the same as the skip button, since the login bonus and the question about an interrupted live must follow.
void GreetingView::OnClickViewReturn() {
    if (greetingViewImpl_->skipButton->Host()->IsActive()) greetingViewImpl_->OnClickSkipButton();
}

void GreetingView::OnJumpViewing(Ovra::ViewType) { UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic; }

Routine GreetingView::OnEndView() {
    greetingViewImpl_->EndViewImpl();
    co_return;
}

Routine GreetingView::OnTerminate() { co_await greetingViewImpl_->TerminateImpl(); }

}  // namespace Ovra::Lumeth::Greeting

DESCRIBE(Ovra::Lumeth::Greeting::GreetingViewImpl, FIELDS(lumethTextWindow, skipButton), HANDLERS(OnClickSkipButton))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingView)
