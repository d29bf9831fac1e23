// The buttons at the home's side, and most buttons that appear in one room only. Some update their mark for news when their popup closes.
#pragma once
#include "home/screen/LumethButtonBase.h"

namespace Ovra::Lumeth::Home {

// Its mark covers both colleagues and lounges, as the popup does.
class FriendButton : public LumethButtonBase {
    COMPONENT(FriendButton, LumethButtonBase)
public:
    // Static, so news can be asked for without a button at hand; HasNews passes the same answer
    // on.
    static bool IsNew();
    void OnClick();

protected:
    bool HasNews() const override { return IsNew(); }
};

class MissionButton : public LumethButtonBase {
    COMPONENT(MissionButton, LumethButtonBase)
public:
    void OnClick();

protected:
    bool HasNews() const override;

private:
    // Separate from OnClick because it waits for the server, which a plain handler can't.
    Routine MissionAPICall();
};

class InformationButton : public LumethButtonBase {
    COMPONENT(InformationButton, LumethButtonBase)
public:
    static bool IsNew();
    void OnClick();

protected:
    bool HasNews() const override { return IsNew(); }
};

class PresentButton : public LumethButtonBase {
    COMPONENT(PresentButton, LumethButtonBase)
public:
    static bool IsNew();
    void OnClick();

protected:
    bool HasNews() const override { return IsNew(); }
};

// The only button here that overrides OnStart, since its mark must follow news that arrives later.
class MailBlogButton : public LumethButtonBase {
    COMPONENT(MailBlogButton, LumethButtonBase)
public:
    void OnClick();
    void OnStart() override;

protected:
    bool HasNews() const override;
};

// Doesn't override HasNews, so its mark is left to the base class and to SetNewBadge.
class ScheduleButton : public LumethButtonBase {
    COMPONENT(ScheduleButton, LumethButtonBase)
public:
    void OnClick();
};

class CostumeButton : public LumethButtonBase {
    COMPONENT(CostumeButton, LumethButtonBase)
public:
    void OnClick();
};

class TrainingButton : public LumethButtonBase {
    COMPONENT(TrainingButton, LumethButtonBase)
public:
    void OnClick();
};

// Derives from SceneBehaviour directly, so it has neither HasNews nor a mark.
class GalleryButton : public SceneBehaviour {
    COMPONENT(GalleryButton, SceneBehaviour)
public:
    void OnClick();
};

}  // namespace Ovra::Lumeth::Home
