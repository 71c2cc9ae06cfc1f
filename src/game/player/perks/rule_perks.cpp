#include "game/player/perks/rule_perks.h"

#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/character/character.h"
#include "game/character/key_on_character.h"
#include "game/core/play/hero_place.h"
#include "game/core/play/noise_silencer.h"
#include "game/level_content/props/key_pickup.h"

namespace game {

void JammerPerk::OnStarted() {
    for (IJammerable* jammerable : World::Current().FindAll<IJammerable>())
        if (IsInMask(jammerable->GetJammerableType(), jamTypes)) devices_.push_back({jammerable});
}

void JammerPerk::OnFrame() {
    const Vec3 hero = HeroPlace();
    for (Device& device : devices_) {
        auto* component = dynamic_cast<Component*>(device.jammerable.Get());
        if (!component) continue;
        const float distance = glm::distance(component->Object().Position(), hero);
        if (device.silenced && distance > detectRadius) {
            device.silenced = false;
            device.jammerable->JamOn();
        } else if (!device.silenced && distance < detectRadius) {
            device.silenced = true;
            device.jammerable->JamOff();
        }
    }
}

void KeyHackPerk::OnStarted() {
    for (KeyPickup* key : World::Current().FindAll<KeyPickup>()) Destroy(key->Object());
    if (KeyOnCharacter::instance) KeyOnCharacter::instance->TakeKeySilent();
}

void SilencePerk::OnStarted() { NoiseSilencer::silentKilling = NoiseSilencer::silentWalking = true; }

void SpeedUpPerk::OnStarted() {
    DLog::Log("Speeding up!");
    Character::instance->ForwardSpeedMultiplier *= speedupK;
}

}  // namespace game
