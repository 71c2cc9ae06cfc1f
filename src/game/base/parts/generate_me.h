#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/shared_values.h"

// Values of its own for each copy of a template whose parts share them: one copy's health is not another's.
namespace game {

// Something shared of which an object may get a copy. Only those whose names begin with "_" are copied.
class IGeneratable {
public:
    virtual ~IGeneratable() = default;
    virtual const std::string& Name() const = 0;
    virtual std::shared_ptr<IGeneratable> GetClone(const std::string& generatedName) const = 0;
};

// A setting that is a value of its own or one that is shared.
class IGeneratableSlot {
public:
    virtual bool UsesRef() const = 0;
    virtual std::shared_ptr<IGeneratable> GetRef() const = 0;
    virtual void SetRef(std::shared_ptr<IGeneratable> newRef) = 0;
    virtual void SetData(const IGeneratableSlot& slot) = 0;  // its own value, from a slot of the same kind

protected:
    ~IGeneratableSlot() = default;
};

template <typename T>
class GeneratableVariable final : public IGeneratable, public TemplateVariable<T> {
public:
    explicit GeneratableVariable(std::string name, T defaultValue = T())
        : TemplateVariable<T>(name, defaultValue), name_(std::move(name)) {}

    const std::string& Name() const override { return name_; }
    std::shared_ptr<IGeneratable> GetClone(const std::string& generatedName) const override {
        return std::make_shared<GeneratableVariable>(name_ + " [" + generatedName + "]", this->Value());
    }

private:
    std::string name_;
};

template <typename T>
class GeneratableSlot final : public IGeneratableSlot {
public:
    T constantValue{};
    std::shared_ptr<GeneratableVariable<T>> variable;  // none: the value above

    T Value() const { return variable ? variable->Value() : constantValue; }
    void SetValue(const T& value) { variable ? variable->SetValue(value) : void(constantValue = value); }

    bool UsesRef() const override { return variable != nullptr; }
    std::shared_ptr<IGeneratable> GetRef() const override { return variable; }
    void SetRef(std::shared_ptr<IGeneratable> newRef) override {
        variable = std::dynamic_pointer_cast<GeneratableVariable<T>>(newRef);
    }
    void SetData(const IGeneratableSlot& slot) override {
        constantValue = dynamic_cast<const GeneratableSlot&>(slot).constantValue;
    }
};

// A component that shows its slots.
class ISlotOwner {
public:
    virtual void VisitSlots(const std::function<void(IGeneratableSlot&)>& visit) = 0;

protected:
    ~ISlotOwner() = default;
};

// Sits on the root of a template: each copy gets clones of the shared values that it uses, the same clone for
// all parts that used the same value.
class GenerateMe final : public Component {
public:
    void AddAsExternalConnection(GenerateMe& other);  // it uses this object's clones from now on
    std::shared_ptr<IGeneratable> GetClone(const IGeneratable& asset) const;  // null when there is none
    // To, or from, the other slots here that share the value of this one.
    void PropagateData(const IGeneratableSlot& slot);
    IGeneratableSlot* FindTrend(const IGeneratableSlot& slot);  // the last such slot; null when there is none

    void OnCreated() override;

private:
    using Visit = std::function<void(IGeneratableSlot&)>;
    void RunThroughAll(const Visit& visit);
    void CloneWhenNeeded(IGeneratableSlot& slot);

    std::vector<Ref<GenerateMe>> externalConnections_;
    bool external_ = false;
    std::map<const IGeneratable*, std::shared_ptr<IGeneratable>> clones_;
    std::vector<std::shared_ptr<IGeneratable>> originals_;  // kept, so that no other takes one's place
};

}  // namespace game
