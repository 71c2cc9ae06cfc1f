#pragma once
#include <map>

#include "game/base/singletons.h"
#include "game/offers/prefs_timer.h"
#include "game/offers/shop_tiles.h"

namespace game {

// Gives the shop's free gems, which have a cooldown, and sells the chests of the tower event.
class EventShopTimersController final : public SingletonMono<EventShopTimersController> {
public:
    // The free gems were taken, or a cooldown has ended.
    static inline Event<> EventTimerUpdated;

    static LocalTimer* GetTimer(CooldownRewardTypes type);  // null unless the cooldown runs
    static bool HasFreeGems() { return !GetTimer(CooldownRewardTypes::FreeGems); }

    void OnCreated() override;

private:
    void SetUpTimers();
    void TryStartTimer(CooldownRewardTypes type);
    void Watch(PrefsTimer& timer);
    void OnTimerCompleted();
    void OnFreeGemsClicked(Vec3 position);
    void OnChestClicked(CooldownRewardTypes type, Vec3 position, UIPopUpNotificator& notificator);
    void OnChestUnlockClicked();

    std::map<CooldownRewardTypes, PrefsTimer> eventTimers_;
    bool isSmallChest_ = false;  // the chest that the player looks at
};

}  // namespace game
