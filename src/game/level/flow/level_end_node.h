#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/singletons.h"
#include "game/base/timer_service.h"
#include "game/core/play/level_exit.h"
#include "game/core/text/localized_string.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace game {

class EnemyFSM;

// The exit of a level. The hero may enter when nothing restricts it and no hit of his is in progress; then
// all who come along walk in, and the exit leaves with them.
class LevelEndNode : public SingletonMono<LevelEndNode>, public LevelExit {
public:
    static constexpr float kLongDistance = 20;  // metres a unit walks to the entrance, at most
    static constexpr float kErrorCooldown = 5;  // seconds between two messages about a locked exit

    Event<> EventPlayerRiseEnded;  // the exit leaves
    Event<IEnterEndNode&> EventUnitEntered;
    Event<> EventRemovedRestricion;

    bool ManualRise = false;            // the exit stays until RiseManually is called
    bool HideMessage = false;           // a locked exit shows no message
    std::function<bool()> holdsTongue;  // no message either while this returns true; may be empty
    Ref<SceneObject> attractionFx;
    std::vector<Ref<MeshRenderer>> arrows;  // point in when the exit is open
    std::shared_ptr<Material> arrowsNegativeMaterial;
    Ref<SceneObject> negativeSign;

    // --- the way in
    float userSpeedToPos0 = 1, userSpeedToPos1 = 1;    // metres a second, to the entrance and from there
    Vec3 relativeUserPos0{0};                          // the entrance, relative to the node
    Vec3 relativeUserPos1{0};                          // an optional second point inside
    bool additionalPoint = false;                      // units pass that point, except to the first place
    std::vector<Ref<SceneObject>> usersEndTransforms;  // places by order of arrival, the last for all others

    void AddRestriction(Component& source, const LocalizedString& errorMessage);
    void RemoveRestriction(Component& source);
    bool IsOpen() const { return entries_.empty(); }
    void EnableAttractionFx();
    void LookOpen();  // shows a locked exit as open, as when a boss has died

    virtual void RiseManually() = 0;
    void TakeUnitInside(IEnterEndNode& unit, float speedUpK, float delay) override;

    struct User {
        InterfaceRef<IEnterEndNode> unit;
        float delay;  // seconds before it starts to walk
    };
    // All units, in the order in which they walk in.
    std::vector<User> UsersByDelay() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnTriggerEnter(Collider& other) override { Touch(other); }
    void OnTriggerStay(Collider& other) override { Touch(other); }

protected:
    virtual void SetupAfterEnterEvent() = 0;  // the hero has just reached the exit
    void LevelEnding() { EventPlayerRiseEnded(); }

private:
    struct Restriction {
        Ref<Component> source;
        std::string errorMessage;
    };

    void Touch(Collider& other);
    void OnPreHit(EnemyFSM&);
    void OnKill(EnemyFSM&);
    void ShowError();
    void RefreshVisuals(bool open);
    void WalkInside(IEnterEndNode& unit, SceneObject& place, bool overSecondPoint, float speedUpK,
                    float delay);

    std::vector<Restriction> entries_;
    std::vector<User> users_;
    std::shared_ptr<Material> arrowsPositiveMaterial_;
    TimerHandle hittingTimer_;
    float errorShownTimer_ = 0;
    bool gone_ = false;
};

}  // namespace game
