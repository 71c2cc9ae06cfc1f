#include "game/screens/results/location_bar.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
constexpr float kTickDelay = 0.12f, kTickFade = 0.2f, kTickTime = 0.5f, kTickScale = 1.6f;

// When there are only a few contracts, their nodes are larger.
float ScaleFor(int contracts) {
    if (contracts == 2) return 1.5f;
    return contracts == 3 ? 1.25f : 1;
}
}  // namespace

void UILocationBarNode::SetScale(float scale) {
    for (const Ref<Image>& image : {backImage, tickImage})
        image->Rectangle().SetSizeDelta(image->Rectangle().SizeDelta() * scale);
    RectTransform& tick = tickImage->Rectangle();
    tick.SetAnchoredPosition(tick.AnchoredPosition() * scale);
}

void UILocationBarNode::SetState(State state) {
    SceneObject& tick = tickImage->Object();
    switch (state) {
        case State::Empty:
            backImage->sprite = backEmpty;
            tick.SetActive(false);
            break;
        case State::Completed:
            backImage->sprite = backCompleted;
            tick.SetActive(true);
            break;
        case State::ToComplete:
            backImage->sprite = backCompleted;
            tick.SetLocalScale(kTickScale);
            tickImage->SetAlpha(0);
            tween::Fade(*tickImage, 1, kTickFade).SetDelay(kTickDelay).OnStart(&tick, [&tick] {
                tick.SetActive(true);
            });
            tween::Scale(tick, 1, kTickTime).SetDelay(kTickDelay).SetEase(Ease::OutElastic, 1, 1);
            break;
        default:
            throw OutOfRangeError("state");
    }
}

Vec2 UILocationBarNode::GetAnchoredPosition() const { return Vec2(backImage->Object().Position()); }

void UILocationBar::Init(std::shared_ptr<Sprite> left, std::shared_ptr<Sprite> right, int filled, int full) {
    Clear();
    for (int i = 0; i < full; ++i) {
        auto& node = *Instantiate(*locationBarNode, &Object()).GetComponent<UILocationBarNode>();
        node.Object().SetSiblingIndex(i + 1);  // after the picture of this location
        node.SetScale(ScaleFor(full));
        node.SetState(i < filled ? UILocationBarNode::State::Completed : UILocationBarNode::State::Empty);
        nodes_.push_back(&node);
    }
    lastFull_ = filled - 1;
    leftLocImage->sprite = std::move(left);
    rightLocImage->sprite = std::move(right);
    tween::Kill(rightLocImage.Get());
    rightLocImage->SetAlpha(1);
}

void UILocationBar::Clear() {
    for (const Ref<UILocationBarNode>& node : std::exchange(nodes_, {})) {
        if (!node) continue;
        node->Object().SetActive(false);  // leaves its room in the bar to the new nodes at once
        Destroy(node->Object());
    }
}

void UILocationBar::FillNext() {
    nodes_.at(static_cast<size_t>(lastFull_ + 1))->SetState(UILocationBarNode::State::ToComplete);
    ++lastFull_;
}

Vec2 UILocationBar::GetNextBarNodePos() const {
    return nodes_.at(static_cast<size_t>(lastFull_ + 1))->GetAnchoredPosition();
}

Vec2 UILocationBar::GetNextLocationPos() const { return Vec2(rightLocImage->Object().Position()); }

void UILocationBar::FadeNextLocation(float time) { tween::Fade(*rightLocImage, 0, time); }

}  // namespace game
