#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/scroll_view.h"
#include "game/base/game.h"

namespace game {

// A row of dots, one for each page. The dot of the page that is shown is lit.
class UIScrollDots final : public Component {
public:
    std::vector<Ref<Image>> dots;
    Color activeColor = kWhite, unactiveColor{1, 1, 1, 0.35f};

    void SetupDots(int count);  // hides the other dots
    void SetActiveDot(int activeDot);
    void SetActiveDotInstant(int activeDot);

private:
    int unactiveDot_ = 0;  // lit now, dimmed with the next change
};

// Shows one page at a time: a page turns when it is dragged past the middle or swiped, and comes to rest when
// the finger lets go.
class UIScroll final : public ScrollView {
public:
    static inline Event<int> UIScrollPageChanged;  // the page that a finger turned to

    std::vector<Ref<RectTransform>> nodes;  // all pages, also those that are not in use
    Ref<UIScrollDots> scrollDots;
    float scrollSensetivity = 800;  // canvas units a second; a faster swipe turns the page

    UIScroll() {
        horizontal = true;
        vertical = false;
    }
    void SetupScroll(int pages);
    void SetPositionOnPage(int page);  // at once, without raising UIScrollPageChanged
    void ChangeCurrentPage(int step);
    int CurrentPage() const { return currentPage_; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    float PositionOf(int page) const { return spacing_ * static_cast<float>(page); }

    int currentPage_ = 0;
    int pagesCount_ = 0;
    float spacing_ = 0;  // between two pages, in normalised position
};

}  // namespace game
