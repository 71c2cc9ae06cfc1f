#pragma once
#include <vector>

#include "engine/physics/rigidbody.h"

namespace engine {

// Bodies that each know their place in the list, so that one leaves it at once. It leaves a gap, which has to
// be closed before the list is gone through.
class BodyList {
public:
    // `place`: where the bodies keep their place in this list.
    explicit BodyList(int Rigidbody::*place) : place_(place) {}

    bool Has(const Rigidbody& body) const { return body.*place_ >= 0; }
    void Add(Rigidbody& body) {
        body.*place_ = static_cast<int>(bodies_.size());
        bodies_.push_back(&body);
    }
    void Remove(Rigidbody& body) {
        if (!Has(body)) return;
        bodies_[body.*place_] = nullptr;
        body.*place_ = -1;
        gaps_ = true;
    }
    void Clear() {
        for (Rigidbody* body : bodies_)
            if (body) body->*place_ = -1;
        bodies_.clear();
        gaps_ = false;
    }
    void CloseGaps() {
        if (!gaps_) return;
        gaps_ = false;
        std::erase(bodies_, nullptr);
        Number();
    }
    template <typename Before>
    void Sort(Before before) {
        CloseGaps();
        std::sort(bodies_.begin(), bodies_.end(), before);
        Number();
    }

    bool Empty() const { return bodies_.empty(); }
    size_t Size() const { return bodies_.size(); }
    Rigidbody& operator[](size_t index) const { return *bodies_[index]; }
    auto begin() const { return bodies_.begin(); }
    auto end() const { return bodies_.end(); }

private:
    void Number() {
        for (size_t i = 0; i < bodies_.size(); ++i) bodies_[i]->*place_ = static_cast<int>(i);
    }
    int Rigidbody::*place_;
    std::vector<Rigidbody*> bodies_;
    bool gaps_ = false;
};

}  // namespace engine
