#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/physics/layers.h"
#include "game/base/singletons.h"

namespace game {

// Something that a key opens.
class KeyDoor : public Component {
public:
    // The layer of door leaves, which hide what is behind them.
    static constexpr int kLayer = layers::kWalls[3];

    float openDistance = 2;  // metres from which the hero's key opens it

    bool Opened() const { return isOpened_; }
    virtual void Open() = 0;

protected:
    bool isOpened_ = false;
};

// The keys that the hero carries. One is used up by the door that it opens; with two doors in reach at the
// same moment it opens both.
class KeyOnCharacter final : public SingletonMono<KeyOnCharacter> {
public:
    static inline Event<SceneObject&> EventKeyPickUp;

    LayerMask wallsMask = masks::kWalls & ~MaskOf(KeyDoor::kLayer);  // what hides a door from the hero
    Vec3 locPos{-0.25f, 1.1f, -0.3f};                                // place of a carried key, from the hero
    Vec3 locAng{0, 90, 0};
    float locScale = 0.6f;

    void TakeKey(SceneObject& key);
    void TakeKeySilent() { opensAll_ = true; }  // the hero opens every door without a key
    bool HasKey() const { return opensAll_ || !keys_.empty(); }

    void OnStarted() override;
    void OnFrame() override;

private:
    bool CanOpen(const KeyDoor& door) const;

    std::vector<Ref<SceneObject>> keys_;
    std::vector<Ref<KeyDoor>> doors_;
    bool opensAll_ = false;
};

}  // namespace game
