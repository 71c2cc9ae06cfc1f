#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/types/hero_id.h"
#include "game/widgets/button.h"

namespace game {

class UIHeroInfoMenu;
class UIPopUpNotificator;

// One way to win a hero, such as playing missions, as his page shows it.
class IHeroUnlockProgressWidget {
public:
    virtual ~IHeroUnlockProgressWidget() = default;
    virtual int GetMaxProgress() const = 0;
    virtual int GetCurrentProgress() const = 0;
    virtual std::string GetNotificationText() const = 0;  // why the locked button leads nowhere
    virtual void OpenWindow() = 0;                        // leads to where the progress is made, or says how
    virtual bool IsButtonUnlocked() const = 0;
    virtual std::string GetButtonText() const = 0;
    virtual std::string GetLockedButtonText() const = 0;
    virtual std::string GetUnlockText() const = 0;  // {0}: the goal
    virtual void InitProgressBar() = 0;
    virtual bool IsNoButton() const = 0;
};

// Tells, on the page of a locked hero, how the player can win him.
class UIMissionsHeroUnlocker final : public Component {
public:
    struct ProgressBar {
        Ref<SceneObject> container;
        Ref<Image> bar;
        Ref<Text> counter;
        Ref<Image> icon;  // optional
    };
    // Returns null when the hero is not won this way.
    using Route = std::function<std::unique_ptr<IHeroUnlockProgressWidget>(
        HeroType hero, const UIMissionsHeroUnlocker& panel, UIHeroInfoMenu& owner)>;

    std::vector<Ref<SceneObject>> unlockPanel;     // shown for a locked hero to whom one of the routes leads
    std::vector<Ref<SceneObject>> normalContents;  // shown otherwise, until the hero is a master
    Ref<SceneObject> lockTitleForNormalHeroes;
    Ref<Text> textToUnlock, buttonText, lockedButtonText;
    Color missionsColor = kWhite;  // of the goal's number
    ProgressBar missions, stars, shards;
    Ref<UIButton> normalButton, lockedButton;
    Ref<UIPopUpNotificator> notificator;
    std::vector<Route> routes;  // if several apply to a hero, the last one counts

    void InitAndAppear(UIHeroInfoMenu& owner, HeroType hero);
    void Disappear(bool isActivePanel);
    void OnSpecialMissionsClick();
    void OnSpecialMissionsLockedClick();
    // Shows only this one of the three bars; null: none.
    void ShowBar(const ProgressBar* shown) const;

private:
    void Appear();
    void SetLockedState();

    std::unique_ptr<IHeroUnlockProgressWidget> currentWidget_;
};

}  // namespace game
