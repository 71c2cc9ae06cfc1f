#include <ranges>

#include "engine/tweens/tween.h"

namespace engine {

class SequenceState final : public TweenState {
public:
    SequenceState() : TweenState(0) {}

    void Add(double start, const std::shared_ptr<TweenState>& tween) {
        if (!tween || tween->Over()) return;
        if (tween->Endless()) throw Error("a sequence cannot hold an endless tween");
        tween->inSequence_ = true;
        lastStart_ = start;
        length_ = std::max(length_, start + tween->TotalLength());
        AddPart({start, tween});
    }
    void Add(double start, Tween::Action action) {
        length_ = std::max(length_, start);
        AddPart({start, nullptr, std::move(action)});
    }
    void AddInterval(float seconds) { length_ += std::max(0.0f, seconds); }
    double Length() const { return length_; }
    double LastStart() const { return lastStart_; }

private:
    // Either a tween or a callback.
    struct Part {
        double start;
        std::shared_ptr<TweenState> tween;
        Tween::Action action;
        bool called = false;
    };

    void AddPart(Part part) {
        if (started_) throw Error("a sequence that runs already cannot be added to");
        const auto later = std::ranges::upper_bound(parts_, part.start, {}, &Part::start);
        parts_.insert(later, std::move(part));
    }

    void Begin() override {}

    void Show(double time) override {
        if (time < shown_) {
            ShowBackwards(time);
        } else {
            ShowForwards(time);
        }
        shown_ = time;
    }

    void ShowForwards(double time) {
        for (Part& part : parts_) {
            if (part.start > time || over_) return;
            if (part.tween) {
                if (!part.tween->Over()) part.tween->GoTo(time - part.start);
            } else if (!part.called) {
                part.called = true;
                Call(part.action);
            }
        }
    }

    // In reverse order: if two parts move the same thing, it must end up where the first of them began.
    void ShowBackwards(double time) {
        for (Part& part : parts_ | std::views::reverse) {
            const double since = time - part.start;
            if (!part.tween) {
                part.called = part.called && since > 0;
            } else if (since < part.tween->TotalLength() && !part.tween->Over()) {
                part.tween->GoBackTo(since);
            }
        }
    }

    void BeginNextLoop() override {
        ShowBackwards(0);
        shown_ = 0;
    }

    void KillParts(const Tracked& thing, bool complete) override {
        for (const Part& part : parts_) {
            if (!part.tween || part.tween->Over()) continue;
            if (part.tween->IsFor(thing)) {
                part.tween->Kill(complete);
            } else {
                part.tween->KillParts(thing, complete);
            }
        }
    }

    bool HasPart(const Tracked& thing) const override {
        return std::ranges::any_of(parts_, [&](const Part& part) {
            return part.tween && !part.tween->Over() &&
                   (part.tween->IsFor(thing) || part.tween->HasPart(thing));
        });
    }

    void EndParts(bool silently) override {
        for (const Part& part : parts_)
            if (part.tween) part.tween->End(silently);
    }

    std::vector<Part> parts_;  // sorted by start
    double lastStart_ = 0;
    double shown_ = 0;
};

namespace {
SequenceState& Parts(const std::shared_ptr<TweenState>& state) {
    if (!state) throw Error("this sequence was not made with a target or null");
    return static_cast<SequenceState&>(*state);
}
}  // namespace

Sequence::Sequence(const Tracked* target)
    : Tween(detail::StartTween(target, std::allocate_shared<SequenceState>(
                                           std::pmr::polymorphic_allocator<>(detail::TweenMemory())))) {}

Sequence& Sequence::Append(const Tween& tween) {
    return Insert(static_cast<float>(Parts(state_).Length()), tween);
}

Sequence& Sequence::Join(const Tween& tween) {
    return Insert(static_cast<float>(Parts(state_).LastStart()), tween);
}

Sequence& Sequence::Insert(float seconds, const Tween& tween) {
    Parts(state_).Add(seconds, tween.state_);
    return *this;
}

Sequence& Sequence::AppendInterval(float seconds) {
    Parts(state_).AddInterval(seconds);
    return *this;
}

Sequence& Sequence::AppendCallback(Action action) {
    return InsertCallback(static_cast<float>(Parts(state_).Length()), std::move(action));
}

Sequence& Sequence::InsertCallback(float seconds, Action action) {
    Parts(state_).Add(seconds, std::move(action));
    return *this;
}

}  // namespace engine
