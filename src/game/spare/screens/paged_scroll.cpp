#include "game/spare/screens/paged_scroll.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
constexpr float kPageHeight = 590;                   // canvas units
constexpr float kSnapTime = 0.35f, kDotTime = 0.2f;  // seconds

bool OnPages(float position) { return position >= 0 && position <= 1; }
}  // namespace

void UIScrollDots::SetupDots(int count) {
    for (int i = 0; i < static_cast<int>(dots.size()); ++i) dots[i]->Object().SetActive(i < count);
}

void UIScrollDots::SetActiveDot(int activeDot) {
    tween::Kill(dots[unactiveDot_].Get());
    tween::Kill(dots[activeDot].Get());
    tween::ChangeColor(*dots[unactiveDot_], unactiveColor, kDotTime);
    tween::ChangeColor(*dots[activeDot], activeColor, kDotTime);
    unactiveDot_ = activeDot;
}

void UIScrollDots::SetActiveDotInstant(int activeDot) {
    tween::Kill(dots[unactiveDot_].Get());
    tween::Kill(dots[activeDot].Get());
    dots[unactiveDot_]->color = unactiveColor;
    dots[activeDot]->color = activeColor;
    unactiveDot_ = activeDot;
}

void UIScroll::SetupScroll(int pages) {
    pagesCount_ = pages;
    spacing_ = pages > 1 ? 1 / static_cast<float>(pages - 1) : 0;
    scrollDots->SetupDots(pages);
    const float width = Object().Rectangle()->Size().x;
    content->SetSize({width * static_cast<float>(pages), kPageHeight});
    for (int i = 0; i < static_cast<int>(nodes.size()); ++i) {
        SceneObject& page = nodes[i]->Object();
        page.SetParent(i < pages ? &content->Object() : content->Object().Parent(), false);
        page.SetActive(i < pages);
        if (i < pages)
            nodes[i]->SetAnchors({0, 0.5f}).SetAnchoredPosition(
                {std::floor(width / 2) + static_cast<float>(i) * std::floor(width), 0});
    }
}

void UIScroll::SetPositionOnPage(int page) {
    currentPage_ = page;
    tween::Kill(this);
    SetNormalizedPosition({PositionOf(page), 0});
    scrollDots->SetActiveDotInstant(page);
}

void UIScroll::ChangeCurrentPage(int step) {
    currentPage_ += step;
    scrollDots->SetActiveDot(currentPage_);
    UIScrollPageChanged(currentPage_);
}

void UIScroll::OnBeginDrag(const PointerEvent& event) {
    ScrollView::OnBeginDrag(event);
    tween::Kill(this);
}

void UIScroll::OnDrag(const PointerEvent& event) {
    ScrollView::OnDrag(event);
    const float position = NormalizedPosition().x;
    if (!OnPages(position)) return;
    if (position > PositionOf(currentPage_) + spacing_ / 2) {
        ChangeCurrentPage(1);
    } else if (position < PositionOf(currentPage_) - spacing_ / 2) {
        ChangeCurrentPage(-1);
    }
}

void UIScroll::OnEndDrag(const PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    if (!OnPages(NormalizedPosition().x)) return;
    const float speed = Velocity().x;
    if (speed > scrollSensetivity && currentPage_ > 0) ChangeCurrentPage(-1);
    if (speed < -scrollSensetivity && currentPage_ < pagesCount_ - 1) ChangeCurrentPage(1);
    SetVelocity(Vec2(0));
    tween::ScrollTo(*this, {PositionOf(currentPage_), 0}, kSnapTime).SetEase(Ease::OutSine);
}

}  // namespace game
