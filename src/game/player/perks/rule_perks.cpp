#include "game/player/perks/rule_perks.h"

#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/character/character.h"
#include "game/character/key_on_character.h"
#include "game/core/play/hero_place.h"
#include "game/core/play/noise_silencer.h"
#include "game/level_content/props/key_pickup.h"

namespace game {

std::vector<IJammerable*> JammerPerk::FindDevices() const {
    std::vector<IJammerable*> devices = World::Current().FindAll<IJammerable>();
    std::erase_if(devices,
                  [&](IJammerable* device) { return !IsInMask(device->GetJammerableType(), jamTypes); });
    return devices;
}

void JammerPerk::OnStarted() {
    for (IJammerable* device : FindDevices()) devices_.push_back({device});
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

bool KeyHackPerk::FindsWork() const { return World::Current().FindFirst<KeyDoor>(); }

void KeyHackPerk::OnStarted() {
    for (KeyPickup* key : World::Current().FindAll<KeyPickup>()) Destroy(key->Object());
    if (KeyOnCharacter::instance) KeyOnCharacter::instance->TakeKeySilent();
}

bool SilencePerk::FindsWork() const { return !NoiseSilencer::silentKilling; }

void SilencePerk::OnStarted() { NoiseSilencer::silentKilling = NoiseSilencer::silentWalking = true; }

void SpeedUpPerk::OnStarted() {
    DLog::Log("Speeding up!");
    Character::instance->ForwardSpeedMultiplier *= speedupK;
}

}  // namespace game
