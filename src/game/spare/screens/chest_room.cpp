#include "game/spare/screens/chest_room.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/effects/particle_system.h"
#include "engine/tweens/object_tweens.h"
#include "game/spare/screens/customize_widgets.h"

namespace game {
namespace {
// Seconds.
constexpr float kTurnTime = 1, kKeyTime = 1, kKeyDelay = 0.2f, kFlashTime = 1;
constexpr float kPressTime = 0.1f, kReleaseTime = 0.6f, kBeckonEvery = 3, kHeld = 0.2f, kBetween = 0.05f;
constexpr float kPressed = 0.9f, kFlash = 0.2f;  // scale of a chest; opacity of the flash
constexpr float kPause = 5;                      // seconds that closed chests keep still after one was opened
constexpr float kCalm = 0.3f, kExcited = 2;      // speeds of the particles
}  // namespace

void ChestRoomBtn::ResetBtn(const Picture& background) {
    bgImg->sprite = background;
    btn->SetLocalRotation(kNoRotation);
    iconImg->Object().SetActive(true);
    iconImg->SetEnabled(false);
    currencyNode->SetActive(false);
    rays->SetActive(false);
}

void ChestRoomBtn::SetupBtn(const Picture& background, const Picture& icon, int count) {
    bgImg->sprite = background;
    iconImg->sprite = icon;
    iconImg->SetEnabled(icon != nullptr);
    rays->SetActive(icon != nullptr);
    currencyNode->SetActive(icon == nullptr);
    currencyCountText->text = std::to_string(count);
}

void ChestRoom::SetupChests() {
    ResetKeys();
    bgPartsSpeed_ = kCalm;
    pressing_.Stop();
    pressing_ = StartRoutine(PressClosedChests());
    flash->SetAlpha(0);
    const int big = static_cast<int>(chestsAmmount.size()) - 1;
    chestState_.assign(btns.size(), 0);
    chestsType_.assign(btns.size(), 0);
    for (size_t i = 0; i < btns.size(); ++i) {
        const int drawn = Random::Range(0, big + 1);
        const bool isSecondBig = drawn == big && std::ranges::count(chestsType_, big) > 0;
        chestsType_[i] = drawn - isSecondBig;
        btns[i]->ResetBtn(btnsSpr[0]);
    }
    if (!btns.empty() && std::ranges::count(chestsType_, big) == 0)
        chestsType_[static_cast<size_t>(Random::Range(0, static_cast<int>(btns.size())))] = big + 1;
}

void ChestRoom::OpenChest(int i) {
    if (curKeys_ == 0) return ResetKeys();
    if (IsOpen(i)) return;
    ResetAutoScale();
    ChestRoomBtn& chest = *btns[static_cast<size_t>(i)];
    tween::RotateLocal(*chest.btn, {0, -180, 0}, kTurnTime).SetEase(Ease::OutElastic);
    Fill(chest, KindOf(i));
    chestState_[static_cast<size_t>(i)] = 1;
    openParts->Object().SetPosition(chest.Object().Position());
    openParts->Play();
    flash->SetAlpha(kFlash);
    tween::Fade(*flash, 0, kFlashTime);
    bgPartsSpeed_ = kExcited;
    tween::Fade(*keysImg[static_cast<size_t>(--curKeys_)], 0, kKeyTime);
    if (curKeys_ == 0) ShowReward();
}

void ChestRoom::Fill(ChestRoomBtn& chest, int kind) const {
    const int big = static_cast<int>(chestsAmmount.size()) - 1;
    if (kind > big)
        return chest.SetupBtn(btnsSpr[3], settings->customizeSkins.at(0).types.at(0).skins.at(0).spr, 0);
    chest.SetupBtn(btnsSpr[kind == big ? 2 : 1], nullptr, chestsAmmount[static_cast<size_t>(kind)]);
}

void ChestRoom::ResetKeys() {
    keyNode->SetActive(true);
    rewardKeysBtn->SetActive(false);
    noBtn->SetActive(false);
    curKeys_ = kKeys;
    for (int i = 0; i < kKeys; ++i) {
        Image& key = *keysImg[static_cast<size_t>(i)];
        tween::Kill(&key);
        key.color = kWhite.WithAlpha(0);
        tween::Fade(key, 1, kKeyTime).SetDelay(kKeyDelay * static_cast<float>(i));
    }
}

void ChestRoom::ShowReward() {
    keyNode->SetActive(false);
    rewardKeysBtn->SetActive(true);
    noBtn->SetActive(true);
}

// --- closed chests move to be noticed

void ChestRoom::Press(int i) {
    SceneObject& chest = btns.at(static_cast<size_t>(i))->Object();
    tween::Kill(&chest);
    tween::Scale(chest, kPressed, kPressTime);
}
void ChestRoom::Release(int i) {
    SceneObject& chest = btns.at(static_cast<size_t>(i))->Object();
    tween::Kill(&chest);
    tween::Scale(chest, 1, kReleaseTime).SetEase(Ease::OutElastic, 0.5f, 0.3f);
}

void ChestRoom::ResetAutoScale() {
    for (int i = 0; i < static_cast<int>(btns.size()); ++i) Release(i);
    skipScaleTime_ = kPause;
}

Routine ChestRoom::PressClosedChests() {
    while (true) {
        co_await Seconds(kBeckonEvery);
        for (int i = 0; i < static_cast<int>(btns.size()); ++i) {
            if (IsOpen(i) || skipScaleTime_ > 0) continue;
            Press(i);
            co_await Seconds(kHeld);
            if (skipScaleTime_ <= 0) Release(i);
            co_await Seconds(kBetween);
        }
        co_await Seconds(kBeckonEvery);
    }
}

void ChestRoom::OnFrame() {
    skipScaleTime_ -= Time::Delta();
    if (bgPartsSpeed_ <= kCalm) return;
    bgPartsSpeed_ -= Time::Delta();
    bgParts->simulationSpeed = bgPartsSpeed_;
}

}  // namespace game
