// Pages beside each other, to swipe through, as wide as their place.
//
//   SwipeScrollerController<HomeBannerCell> _banners;       // <Pager field="_banners" cell="Banner"/>
//   _banners.SetCellData(std::move(banners));
//   _banners.page.Subscribe(this, [this](int) { _bannerTimer = _model->BannerInterval(); });
//   _banners.Turn(1);
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/PageDots.h"

namespace game {

template <class TCellView>
class SwipeScrollerController : public EnhScrollerController<TCellView> {
    using List = EnhScrollerController<TCellView>;

  public:
    using typename List::TCellData;

    Observable<int> page;  // the one that is seen most of

    ~SwipeScrollerController() override { _scrolled.End(); }

    // Stays at its page if there are still as many.
    void SetCellData(std::vector<TCellData> pages) {
        _scrolled.End();
        List::SetCellData(std::move(pages));
        _scroller->SetInteractable(Count() > 1);
        GoTo(page < Count() ? page.Get() : 0);
        _scrolled = _scroller->Scrolled.Subscribe([this] { NotePage(); });
        NotePage();
    }

    void GoTo(int wanted, float seconds = 0) { Go(wanted, seconds, JumpDirection::Closest); }

    // By so many pages, also while it still turns.
    void Turn(int pages) {
        const int count = Count();
        if (count < 2 || Width() <= 0) return;
        const int next = PageAt(_scroller->Goal().x) + pages;
        Go(_scroller->Loops() ? (next % count + count) % count : std::clamp(next, 0, count - 1), 0.35f,
           pages > 0 ? JumpDirection::Down : JumpDirection::Up);
    }

  private:
    // Its list and its dots.
    friend bool Refer(SwipeScrollerController& field, Object& part) {
        ListView* list = part.Get<ListView>();
        PageDots* dots = part.Get<PageDots>();
        if (list) field._scroller = list;
        if (dots) field._dots = dots;
        return list || dots;
    }

    int Count() { return int(List::GetData().size()); }
    float Width() const { return _scroller->GetObject().transform.Size().x; }
    float GetCellViewSize(ListView&, int) override { return Width(); }

    void Go(int wanted, float seconds, JumpDirection direction) {
        _scroller->JumpToDataIndex(wanted, {.seconds = seconds, .ease = Ease::OutCubic, .direction = direction});
    }
    int PageAt(float position) {
        const int turned = int(std::lround(position / Width()));
        if (!_scroller->Loops()) return std::clamp(turned, 0, Count() - 1);  // it may be pulled past its ends
        return (turned % Count() + Count()) % Count();
    }
    void NotePage() {
        if (Width() <= 0) return;
        page = Count() > 0 ? PageAt(_scroller->ScrollPosition()) : 0;
        if (_dots) _dots->Show(page, Count());
    }

    using List::_scroller;
    Ref<PageDots> _dots;
    FIELDS(SwipeScrollerController, (EnhScrollerController<TCellView>), _dots)

    Subscription _scrolled;
};

}  // namespace game
