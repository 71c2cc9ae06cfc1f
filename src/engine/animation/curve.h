#pragma once
#include <initializer_list>
#include <nlohmann/json_fwd.hpp>
#include <vector>

namespace engine {

struct CurveKey {
    float time = 0;
    float value = 0;
    float inTangent = 0;   // slope with which the curve arrives, value per time
    float outTangent = 0;  // slope with which it leaves; an infinite one holds the value until the next key
};

// A value that changes along a smooth line through keys. Before the first key and after the last one it
// keeps their values; without keys it is 0.
class Curve {
public:
    Curve() = default;
    Curve(std::initializer_list<CurveKey> keys) : Curve(std::vector<CurveKey>(keys)) {}
    explicit Curve(std::vector<CurveKey> keys);  // in any order

    static Curve Constant(float value) { return Curve({{0, value}}); }
    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
    // Flat at both ends.
    static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue);
    // Through all points without swinging beyond them; tangents given in the keys are replaced.
    static Curve Smooth(std::vector<CurveKey> points);

    float Evaluate(float time) const;
    float operator()(float time) const { return Evaluate(time); }

    const std::vector<CurveKey>& Keys() const { return keys_; }
    bool Empty() const { return keys_.empty(); }
    float EndTime() const { return keys_.empty() ? 0 : keys_.back().time; }

private:
    std::vector<CurveKey> keys_;
};

// [[time, value], [time, value, inTangent, outTangent], ...]; a curve whose keys name no tangents is smooth.
void from_json(const nlohmann::json& json, Curve& curve);

}  // namespace engine
