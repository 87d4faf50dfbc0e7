#pragma once

#include "career/creation/typed_name.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/layout/binder.h"

/// `<name-field term may-be-empty/>`: takes a name, and says beneath it why it won't do.
class NameField : public engine::Component, public engine::Bound
{
public:
    void Bind(engine::Binder& layout) override;

    /// The first letter that is typed replaces it.
    void Propose(std::string name);
    void ProposeUnlessTyped(std::string name);
    void SetMayBeEmpty(bool mayBeEmpty) { _mayBeEmpty = mayBeEmpty; }
    void SetMostCharacters(std::size_t most);
    bool IsTyped() const { return _isTyped; }
    TypedName Name() const { return TypedName(_input->GetText(), _mayBeEmpty, _mostCharacters); }
    engine::InputField& Input() const { return *_input; }

private:
    void ShowRefusal();

    engine::InputField* _input = nullptr;
    engine::Subscription _typed;
    engine::Action _onTyped;
    bool _mayBeEmpty = false, _isTyped = false;
    std::size_t _mostCharacters = TypedName::kMostCharacters;
};
