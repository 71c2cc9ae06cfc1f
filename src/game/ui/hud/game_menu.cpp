#include "game/ui/hud/game_menu.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/scene/world.h"
#include "game/core/play/gameplay.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/text_announcer.h"
#include "game/ui/hud/ui_connector.h"
#include "game/ui/hud/weapon_button.h"

namespace game {
namespace {
constexpr float kAppearTime = 0.3f, kLeaveTime = 0.15f;   // seconds
constexpr float kFlashAlpha = 0.23f, kFlashTime = 0.33f;  // seconds
constexpr float kMessageTime = 3;                         // seconds
}  // namespace

void UIGameMenu::OnEnabled() {
    Listen<&UIGameMenu::Disappear>(Gameplay::EventEnded);
    if (weaponButton) Listen<&UIGameMenu::OnSwitchWeapon>(weaponButton->EventSwitchWeaponButtonPressed);
}

void UIGameMenu::Appear() {
    Object().SetActive(true);
    tween::Fade(*canvasGroup, 1, kAppearTime);
}

void UIGameMenu::Disappear() {
    tween::Kill(canvasGroup.Get());
    tween::Fade(*canvasGroup, 0, kLeaveTime);
}

void UIGameMenu::FlashScreenIfPossible() {
    if (flash->Enabled()) return;
    flash->SetEnabled(true);
    flash->SetAlpha(kFlashAlpha);
    tween::Fade(*flash, 0, kFlashTime).OnComplete([flash = flash] { flash->SetEnabled(false); });
}

void UIGameMenu::ShowTextAnnouncer(const std::string& text, Color color, bool big) {
    textAnnouncer->Show(text, color, big);
}

void UIGameMenu::SetFlyingMessage(Vec3 position, const std::string& message) {
    DropFlyingMessage();
    const Ref<UIElevatorOpenedAnnouncer> exit = UIConnector::GetElevatorOpenedAnnouncer();
    const auto isFree = [exit] { return !exit || !exit->Object().ActiveInHierarchy(); };
    if (isFree()) return Fly(position, message);
    waiting_ = StartRoutine([=, this]() -> Routine {
        co_await Until(isFree);
        Fly(position, message);
    });
}

void UIGameMenu::DropFlyingMessage() {
    waiting_.Stop();
    if (flying_) Destroy(*flying_);
}

void UIGameMenu::Fly(Vec3 position, const std::string& message) {
    SceneObject& flying = Instantiate(*animationComingSoon, &flyingParent->Object());
    flying_ = &flying;
    flying.SetLocalPosition(position + soonShift);
    flying.GetComponentInChildren<Text>(true)->text = message;
    Destroy(flying, kMessageTime);
}

}  // namespace game
