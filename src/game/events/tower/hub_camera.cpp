#include "game/events/tower/hub_camera.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/render/camera.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/camera_controller.h"
#include "game/events/tower/tower_controller.h"
#include "game/events/tower/tower_flow.h"
#include "game/events/tower/tower_pack.h"
#include "game/events/tower/tower_scroll.h"

namespace game::tower {
namespace {

constexpr float kMinHeight = 800, kMaxHeight = 1200;  // of the scroll's content, in canvas units
constexpr int kMinLevels = 4, kMaxLevels = 12;        // kMaxHeight from kMaxLevels levels on, else kMinHeight
constexpr float kBeyond = 0.33f;  // fraction of a drag that the camera follows past the tower's ends
constexpr float kView = 44;       // degrees, over the height of a 9:16 screen

// Where a floor is on the scroll, from 0 to 1. The only floor of a tower is at its foot.
float PlaceOf(int levelIndex) {
    const int steps = TeslaEventFlow::LevelCount() - 1;
    return steps > 0 ? static_cast<float>(levelIndex) / static_cast<float>(steps) : 0;
}

void Call(const CameraController::Action& action) {
    if (action) action();
}

}  // namespace

SceneObject& CameraController::Eye() const { return camera->Object(); }

void CameraController::SetupCamera(int currentLevelIndex) {
    if (CameraController2::instance) CameraController2::instance->SetEnabled(false);
    InitCameraAndScroll();
    ResetToStartPos();
    SetupCameraPos(currentLevelIndex);
}

void CameraController::InitCameraAndScroll() {
    const int levels = TeslaEventFlow::GetTowerPack().LevelCount();
    const int size = std::clamp((levels - kMinLevels) / (kMaxLevels - kMinLevels), 0, 1);
    RectTransform& content = *UIEventTowerScroll::ScrollRect().content;
    content.SetSize({content.Size().x, kMinHeight + (kMaxHeight - kMinHeight) * static_cast<float>(size)});
    towerHeight_ = startPoint->Position().y + TowerController::TowerHeight();

    camera->fieldOfView = kView;
    // Scales the scroll so that the tower keeps up with the finger that drags it.
    SceneObject& scroll = UIEventTowerScroll::ScrollRect().Object();
    const float way = content.Size().y - scroll.Rectangle()->Size().y;
    const float distance = -startPoint->ToLocal(TowerController::FirstFloor()).z;
    const float seen = 2 * std::abs(distance) * std::tan(Radians(camera->fieldOfView) / 2);
    scroll.SetLocalScale(TowerController::TowerHeight() / seen * Canvas::kReference.y / way);
}

void CameraController::ResetToStartPos() { Eye().SetPose(startPoint->WorldPose()); }
void CameraController::SetupCameraPos(int levelIndex) { UIEventTowerScroll::SetValue(PlaceOf(levelIndex)); }
void CameraController::SetCameraPos(Vec3 position) { Eye().SetPosition(position); }
void CameraController::Move(int levelIndex) { TweenScrollbar(PlaceOf(levelIndex), 1); }

void CameraController::TweenScrollbar(float endValue, float duration) {
    tween::ScrollTo(UIEventTowerScroll::ScrollRect(), {0, endValue}, duration).SetEase(Ease::InCubic);
}

void CameraController::OnLateFrame() {
    float part = UIEventTowerScroll::Value();
    if (part > 1) part = 1 + (part - 1) * kBeyond;
    if (part < 0) part *= kBeyond;
    Vec3 position = Eye().Position();
    const float foot = startPoint->Position().y;
    position.y = foot + part * (towerHeight_ - foot);
    Eye().SetPosition(position);
}

// --- flights

void CameraController::StartIntro(Vec3 startPos, Action enableFog, Action endCallback, float delay) {
    StartRoutine(IntroCoroutine(startPos, std::move(enableFog), std::move(endCallback), delay));
}

void CameraController::StartOutro(Action onSecondTowerStart, Action onSecondTowerZoomOut, Action onOutroEnded,
                                  Vec3 movePos) {
    StartRoutine(OutroCoroutine(std::move(onSecondTowerStart), std::move(onSecondTowerZoomOut),
                                std::move(onOutroEnded), movePos));
}

Routine CameraController::IntroCoroutine(Vec3 startPos, Action enableFog, Action endCallback, float delay) {
    SetEnabled(false);
    co_await Seconds(0.1f);
    co_await ZoomCoroutine(startPos, Eye().Position(), std::move(enableFog), std::move(endCallback), delay);
    SetEnabled(true);
}

Routine CameraController::ZoomCoroutine(Vec3 bossPos, Vec3 initialPos, Action enableFog, Action endCallback,
                                        float delay) {
    Eye().SetPosition(bossPos);
    co_await Seconds(delay + 0.4f);
    Call(enableFog);
    tween::Move(Eye(), tween::Axis::X, initialPos.x, 0.6f);
    tween::Move(Eye(), tween::Axis::Z, initialPos.z, 0.6f);
    co_await Seconds(0.6f);
    tween::Move(Eye(), initialPos, 0.8f).SetEase(Ease::InOutQuad);
    co_await Seconds(1);
    Call(endCallback);
}

Routine CameraController::OutroCoroutine(Action onSecondTowerStart, Action onSecondTowerZoomOut,
                                         Action onOutroEnded, Vec3 movePos) {
    SetEnabled(false);
    const Vec3 turn = ToEuler(Eye().Rotation());
    co_await Seconds(0.5f);
    Call(onSecondTowerStart);
    tween::Move(Eye(), movePos, 0.9f).SetEase(Ease::InOutQuad);
    tween::Rotate(Eye(), turn, 0.9f).SetEase(Ease::InOutQuad);
    co_await Seconds(0.9f);
    co_await ZoomCoroutine(movePos, startPoint->Position(), std::move(onSecondTowerZoomOut),
                           std::move(onOutroEnded), 0);
    SetupCameraPos(0);
    SetEnabled(true);
}

}  // namespace game::tower
