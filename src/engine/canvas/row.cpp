#include "engine/canvas/row.h"

#include "engine/canvas/rect_parts.h"
#include "engine/canvas/text.h"

namespace engine {

void Arranger::OnAttached(bool keptWorldPose) { RectParts::Enter(RectParts::ArrangerOn, *this); }
void Arranger::OnDetached() { RectParts::Leave(RectParts::ArrangerOn, *this); }

void Row::Arrange() {
    const int along = vertical ? 1 : 0, across = 1 - along;
    const auto forEachChild = [this](auto call) {
        for (const SceneObject* child : Object().Children())
            if (RectTransform* rect = child->Rectangle(); rect && child->ActiveSelf()) call(*rect);
    };

    int count = 0;
    Vec2 needed{0};
    forEachChild([&](RectTransform& child) {
        // Children that fit themselves have to know their size first.
        if (Arranger* inner = RectParts::ArrangerOn(child)) inner->Arrange();
        const Vec2 size = child.Size();
        needed[along] += size[along];
        needed[across] = std::max(needed[across], size[across]);
        ++count;
    });
    const float gaps = spacing * static_cast<float>(std::max(count - 1, 0));
    needed[along] += gaps;

    RectTransform& own = RectParts::Of(*this);
    const Vec2 margins{padding.x + padding.y, padding.z + padding.w};
    if (fitSize) {
        Vec2 size = own.Size();
        size[along] = needed[along] + margins[along];
        if (!fillBreadth) size[across] = needed[across] + margins[across];
        own.SetSize(size);
    }
    const Vec2 room = own.Size() - margins;
    if (fillLength) needed[along] = room[along];
    const float share = count > 0 ? (room[along] - gaps) / static_cast<float>(count) : 0;

    // From the row's lower left corner.
    const Vec2 corner = Vec2(padding.x, padding.w) + align * (room - needed);
    float pen = vertical ? corner.y + needed.y : corner.x;
    forEachChild([&](RectTransform& child) {
        Vec2 size = child.Size();
        if (fillLength) size[along] = share;
        if (fillBreadth) size[across] = room[across];
        child.SetAnchors(Vec2(0)).SetSizeDelta(size);
        Vec2 place;
        place[along] = vertical ? pen - size.y : pen;
        place[across] = (vertical ? padding.x : padding.w) + align[across] * (room[across] - size[across]);
        child.SetAnchoredPosition(place + child.Pivot() * size);
        pen += (vertical ? -1 : 1) * (size[along] + spacing);
    });
}

void FitText::Arrange() {
    const Text* text = Object().GetComponent<Text>();
    if (!text) return;
    RectTransform& rect = RectParts::Of(*this);
    Vec2 size = rect.Size();
    const Vec2 preferred = text->PreferredSize(width ? 0 : size.x - padding.x);
    if (width) size.x = preferred.x + padding.x;
    if (width && mostWide > 0) size.x = std::min(size.x, mostWide);
    if (height) size.y = preferred.y + padding.y;
    rect.SetSize(size);
}

}  // namespace engine
