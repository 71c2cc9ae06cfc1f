#pragma once
#include "engine/animation/curve.h"
#include "game/base/shared_values.h"

namespace game {

// A shared value that lies between two others, as a third one says: it follows whenever that one is written.
template <typename T>
class Approximator : public TemplateVariable<T> {
public:
    using TemplateVariable<T>::TemplateVariable;

    TemplateReference<T> a, b;
    Curve ac = Curve::Linear(0, 0, 1, 1);  // from the driver's value to the way from a to b

    void Follow(FloatVariable& driver) {
        t_ = &driver;
        driver.onChange.template Remove<&Approximator::UpdateApproximator>(this);
        driver.onChange.template Add<&Approximator::UpdateApproximator>(this);
    }
    void UpdateApproximator() { this->SetValue(Lerp(a.Value(), b.Value(), Clamp01(ac(t_->Value())))); }

    std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const override {
        auto clone = std::make_unique<Approximator>(this->CloneName(generatedName));
        clone->a = a;
        clone->b = b;
        clone->ac = ac;
        clone->Put(this->Value());
        if (t_) clone->Follow(*t_);
        return clone;
    }

private:
    Ref<FloatVariable> t_;
};

using ApproximatorColor = Approximator<Color>;
using ApproximatorFloat = Approximator<float>;
using ApproximatorVector3 = Approximator<Vec3>;

}  // namespace game
