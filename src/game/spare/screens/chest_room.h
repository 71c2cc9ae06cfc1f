#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
}

namespace game {

struct CustomizeSettings;

class ChestRoomBtn final : public Component {
public:
    using Picture = std::shared_ptr<Sprite>;

    Ref<SceneObject> btn;
    Ref<Image> bgImg, iconImg;
    Ref<SceneObject> currencyNode, rays;
    Ref<Text> currencyCountText;

    void ResetBtn(const Picture& background);
    // Shows the icon, or without one the amount.
    void SetupBtn(const Picture& background, const Picture& icon, int count);
};

// A row of closed chests and three keys. It is only for show: the player doesn't get what the chests hold.
class ChestRoom final : public Component {
public:
    static constexpr int kKeys = 3;

    std::vector<Ref<ChestRoomBtn>> btns;
    std::array<ChestRoomBtn::Picture, 4> btnsSpr;  // closed; opened with money, with much money, with a skin
    const CustomizeSettings* settings = nullptr;
    Ref<SceneObject> keyNode, rewardKeysBtn, noBtn;
    std::array<Ref<Image>, kKeys> keysImg;
    Ref<ParticleSystem> openParts, bgParts;
    Ref<Image> flash;  // over the background
    // The amount in each kind of chest. The last kind is the big chest; the kind after it is a chest with a
    // skin.
    std::vector<int> chestsAmmount{25, 25, 25, 25, 30, 300};

    void SetupChests();
    void OpenChest(int i);
    void Press(int i);
    void Release(int i);
    void ResetKeys();
    void ShowReward();
    void RewardPressed() { ResetKeys(); }
    void RewardFinished() { ResetKeys(); }
    void NoPressed() { Object().SetActive(false); }
    void ResetAutoScale();

    int KindOf(int i) const { return chestsType_.at(static_cast<size_t>(i)); }
    bool IsOpen(int i) const { return chestState_.at(static_cast<size_t>(i)) != 0; }
    int Keys() const { return curKeys_; }

    void OnEnabled() override { SetupChests(); }
    void OnFrame() override;

private:
    Routine PressClosedChests();
    void Fill(ChestRoomBtn& chest, int kind) const;

    std::vector<int> chestState_, chestsType_;
    int curKeys_ = kKeys;
    float bgPartsSpeed_ = 0;
    float skipScaleTime_ = 0;  // seconds until closed chests move again
    RoutineHandle pressing_;
};

}  // namespace game
