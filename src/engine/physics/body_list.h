#pragma once
#include <vector>

#include "engine/physics/rigidbody.h"

namespace engine {

// A list of bodies. Each body stores its own index, so that removing it needs no search. Removing leaves a
// null in the list, so CloseGaps has to be called before going through it.
class BodyList {
public:
    // `place` is the member in which a body stores its index in this list.
    explicit BodyList(int Rigidbody::* place) : place_(place) {}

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
    int Rigidbody::* place_;
    std::vector<Rigidbody*> bodies_;
    bool gaps_ = false;
};

}  // namespace engine
