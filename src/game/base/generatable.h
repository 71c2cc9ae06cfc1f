#pragma once
#include <memory>
#include <string>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace game {

// Something with a name that the parts of a scene share, such as a value or a trigger. A copy of a template
// may get a clone of its own (spare/parts/generate_me.h).
class IGeneratable : public Tracked {
public:
    explicit IGeneratable(std::string name) : name_(std::move(name)) {}

    const std::string& Name() const { return name_; }
    // A copy without the listeners, named for example "_Health [Guard]".
    virtual std::unique_ptr<IGeneratable> GetClone(const std::string& generatedName) const = 0;

protected:
    std::string CloneName(const std::string& generatedName) const {
        return name_ + " [" + generatedName + "]";
    }

private:
    std::string name_;
};

// A component's setting: a value of its own, or a reference to a shared one.
class IGeneratableSlot {
public:
    virtual bool UsesRef() const = 0;
    virtual IGeneratable* GetRef() const = 0;
    virtual void SetRef(IGeneratable* newRef) = 0;  // refers to nothing when `newRef` is of another type
    // Takes over the own value of `slot`, which must be of the same type.
    virtual void SetData(const IGeneratableSlot& slot) = 0;

protected:
    ~IGeneratableSlot() = default;
};

}  // namespace game
