#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/play/power.h"

namespace engine {
class Material;
class MeshRenderer;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EnemyFSM;

// A camera on a pole. It watches a circle on the floor that moves along; when the hero stays in it, or a
// corpse lies there, it calls the guards.
class AlertCamera final : public Component, public IJammerable {
public:
    enum class MovePattern { Arc = 0, Points = 1, PointsCycled = 2 };
    // Metres, radius of the circle's picture at scale 1.
    static constexpr float kReferenceRadius = 2.3038466f;

    MovePattern movePattern = MovePattern::Arc;
    float moveSpeed = 1.5f;  // metres a second along the points
    float arcAngle = 15;     // degrees from one side to the other
    float arcPeriod = 1;     // seconds from one side to the other
    float R = 1;             // metres, radius of the circle
    float alertRadius = 8;   // metres in which guards come to look, and in which the camera looks for corpses
    float alertDelay = 1;    // seconds in the circle until the hero or a corpse sets off the alarm
    float alertCorpse = 3.5f;     // seconds that the circle stays with a corpse
    float corpseDeltaRadius = 1;  // metres outside the circle in which a corpse is still seen
    Color agroColor{1, 0.25f, 0.2f, 1};
    Ref<SceneObject> cameraObject;  // turns to the circle
    Ref<SceneObject> pointsParent;  // its children are the points that the circle visits
    Ref<SpriteRenderer> visionCircle;
    Ref<MeshRenderer> cameraMesh;  // its first material blinks
    std::shared_ptr<Material> emptyMat;
    Ref<SceneObject> glow;

    bool IsAggroed() const { return aggroed_; }
    bool IsActive() const { return active_; }
    void SetActive(bool active);
    void JamOn() override { SetActive(true); }
    void JamOff() override { SetActive(false); }
    JammerableType GetJammerableType() const override { return JammerableType::Camera; }

    bool IsPointInsideVisionCircle(Vec3 point, float radiusIncrease = 0) const;
    // Returns the index of the next point to visit, out of `count`.
    static int CalculateNextPointMoveParameters(MovePattern pattern, bool& reversed, int index, int count);
    Vec3 CalculateVisionCircleArcPosition(float delta);

    void OnStarted() override;
    void OnFrame() override;
    void OnLateFrame() override { RotateCamera(); }

private:
    static bool IsPlayerInvisible();
    void LookForPlayer();
    void LookForCorpse();
    void TryGetCorpse();
    SceneObject* TryGetCorpseTransform(EnemyFSM& enemy) const;
    void ForgetCorpse();
    Vec3 CalculateAlertPosition() const;
    void SetAggro(bool aggro);
    void AlertEnemies(Vec3 source);
    void StartCorpseAlert();
    Routine EndCorpseAlert();
    Routine FollowCorpse();
    Routine ReturnVisionCircle(Vec3 from);
    void MoveVisionCircle(float delta);
    void MoveVisionCirclePointsPosition(float delta);
    void PingUpdate(float delta);
    void SwitchPing(bool on);
    void RotateCamera();
    Vec3 Circle() const;
    void PlaceCircle(Vec3 position);

    std::shared_ptr<Material> camMat_;
    float camPingTimer_ = 0;
    int nPing_ = 0;
    float arcMotionTime_ = 0;
    float visionCircleDist0_ = 0, visionCircleY0_ = 0, angle0_ = 0;
    bool reversed_ = false;
    int pointIndex_ = 0;
    bool aggroed_ = false;
    bool alerted_ = false;
    float alertTimer_ = 0;
    bool active_ = true;
    bool hasPlayerInside_ = false;
    bool hasCorpse_ = false;
    Ref<EnemyFSM> enemyCorpse_;
    Ref<SceneObject> enemyCorpseTransform_;
};

}  // namespace game
