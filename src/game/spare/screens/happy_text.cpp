#include "game/spare/screens/happy_text.h"

#include <array>

#include "engine/canvas/rect_transform.h"
#include "engine/render/effects/particle_system.h"

#include "game/base/random_ext.h"
#include "game/ui/hud/text_announcer.h"
#include "game/widgets/ui_camera.h"

namespace game {
namespace {
constexpr std::array kHappyWords{"SUCH WOW!",   "AMAZING!", "EXCELLENT!", "DAAAAAMN!!", "OMG!",
                                 "INCREDIBLE!", "NOICE!",   "WONDERFUL!", "BUT HOW?!",  "UNSTOPPABLE!",
                                 "FANTASTIC!",  "SIC!",     "GODLIKE!",   "AWESOME!"};
constexpr Vec3 kAbove{0, 0.2f, 0};  // metres from `position` to the text

std::string Words(bool happy, const std::string& text) { return happy ? ReturnRandom(kHappyWords) : text; }
}  // namespace

void UIHappyText::OnCreated() {
    if (!instance) instance = this;
}

void UIHappyText::PlaceText(Vec3 position, bool happy, const std::string& text) {
    const bool shown = announcer->Show(Words(happy, text), kWhite, false,
                                       UICamera::GetAnchorPos(*canvasRect, *cam, position + kAbove));
    if (!shown || !effect) return;
    effect->Object().SetPosition(position);
    effect->Play();
}

void UIHappyText::PlaceText(bool happy, const std::string& text) {
    announcer->Show(Words(happy, text), kWhite, false);
}

}  // namespace game
