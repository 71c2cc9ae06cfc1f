#include "game/ui/hud/text_announcer.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr double kSlotTime = 2;  // real seconds before a slot is used again
constexpr Vec3 kFirstScale{0.3f, 1.5f, 1};
constexpr float kSpringTime = 1;             // seconds
constexpr float kRise = 350, kRiseTime = 2;  // canvas units, seconds
constexpr float kFadeDelay = 1, kFadeTime = 0.5f;
constexpr float kGiveWayTime = 0.15f;

Tween FadeAway(Text& text, float seconds) {
    return tween::Fade(text, 0, seconds).OnComplete([&text] { text.SetEnabled(false); });
}
}  // namespace

void UITextAnnouncer::OnCreated() {
    for (const Ref<Text>& text : texts) slots_.push_back({0, text->Rectangle().AnchoredPosition()});
}

bool UITextAnnouncer::Show(const std::string& text, Color color, bool big, std::optional<Vec2> place) {
    const double now = Time::UnscaledNow();
    for (size_t i = 0; i < slots_.size(); ++i) {
        if (now <= slots_[i].usedAt + kSlotTime) continue;
        slots_[i].usedAt = now;
        // Two words at once can't be read, so the earlier ones give way.
        for (const Ref<Text>& earlier : texts) {
            if (!earlier->Enabled()) continue;
            tween::Kill(earlier.Get());
            FadeAway(*earlier, kGiveWayTime);
        }
        texts[i]->text = text;
        texts[i]->color = color;
        texts[i]->fontSize = big ? fontBigSize : fontDefaultSize;
        Animate(*texts[i], place.value_or(slots_[i].home + shift));
        return true;
    }
    return false;
}

// In slow motion a slot is used again before its last word has risen all the way, so the old tweens are
// stopped.
void UITextAnnouncer::Animate(Text& text, Vec2 home) {
    RectTransform& rect = text.Rectangle();
    for (const Tracked* moving :
         {static_cast<Tracked*>(&text), static_cast<Tracked*>(&rect), static_cast<Tracked*>(&text.Object())})
        tween::Kill(moving);
    text.SetEnabled(true);
    text.Object().SetLocalScale(kFirstScale);
    tween::Scale(text.Object(), 1, kSpringTime).SetEase(Ease::OutElastic);
    rect.SetAnchoredPosition(home);
    tween::MoveAnchored(rect, 1, home.y + kRise, kRiseTime).SetEase(Ease::OutCubic).OnComplete([&rect, home] {
        rect.SetAnchoredPosition(home);
    });
    FadeAway(text, kFadeTime).SetDelay(kFadeDelay);
}

}  // namespace game
