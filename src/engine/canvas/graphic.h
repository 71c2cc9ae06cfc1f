#pragma once
#include <memory>

#include "engine/scene/component.h"

namespace engine {

class CanvasPainter;
class RectTransform;
struct PaintedGraphic;

// Something visible or touchable that fills its rectangle; an object has one at most. Its fields can be
// changed at any time: the canvas sees what is new when it draws.
class Graphic : public Component {
public:
    Graphic();
    ~Graphic() override;

    Color color = kWhite;
    // Takes touches, also where it is transparent, and keeps them from what lies behind it.
    bool raycastTarget = true;

    RectTransform& Rectangle() const;
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }

protected:
    void OnAttached(bool keptWorldPose) override;
    void OnDetached() override;

    // Whether it would draw something else than last time, its rectangle and colour aside.
    virtual bool Changed() const = 0;
    virtual void Paint(CanvasPainter& painter) = 0;

private:
    friend class CanvasRenderer;
    std::unique_ptr<PaintedGraphic> painted_;  // what it drew last
};

// Draws nothing and takes touches: a wide edge around a small button, or a cover that blocks a screen.
class TouchArea : public Graphic {
protected:
    bool Changed() const override { return false; }
    void Paint(CanvasPainter&) override {}
};

}  // namespace engine
