#pragma once
#include "engine/animation/curve.h"
#include "game/base/shared_values.h"

namespace game {

// A shared value between `a` and `b`. The value `t` says how far; whenever it changes, this one does, too.
template <typename T>
class Approximator : public TemplateVariable<T> {
public:
    using TemplateVariable<T>::TemplateVariable;

    TemplateReference<T> a, b;
    Curve ac = Curve::Linear(0, 0, 1, 1);  // maps `t` to the fraction of the way from a to b

    FloatReference t;  // what drives this value

    // Call it once `t` is set, and again when `t` refers to another shared value.
    void Enabling() {
        Follow(t.onChange);
        if (t.variable) Follow(t.variable->onChange);
    }
    void UpdateApproximator() { this->SetValue(Lerp(a.Value(), b.Value(), Clamp01(ac(t.Value())))); }

    std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const override {
        auto clone = std::make_unique<Approximator>(this->CloneName(generatedName));
        clone->a = a;
        clone->b = b;
        clone->ac = ac;
        clone->Put(this->Value());
        clone->t = t;
        clone->Enabling();
        return clone;
    }

private:
    void Follow(Event<>& change) {
        change.template Remove<&Approximator::UpdateApproximator>(this);
        change.template Add<&Approximator::UpdateApproximator>(this);
    }
};

using ApproximatorColor = Approximator<Color>;
using ApproximatorFloat = Approximator<float>;
using ApproximatorVector3 = Approximator<Vec3>;

}  // namespace game
