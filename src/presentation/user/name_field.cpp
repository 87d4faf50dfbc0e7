#include "presentation/user/name_field.h"

#include "ui/kit/view.h"

void NameField::Bind(engine::Binder& layout)
{
    layout.Get("input", _input);
    _input->SetMostCharacters(_mostCharacters);
    _mayBeEmpty = layout.Values().Bool("may-be-empty", false);
    _onTyped = layout.Values().ActionOf("on-typed");
    _typed = _input->Changed.Subscribe([this](const std::string&) {
        _isTyped = true;
        ShowRefusal();
        _onTyped.Run(GetNode());
    });
}

void NameField::Propose(std::string name)
{
    _input->Propose(std::move(name));
    _isTyped = false;
    ShowRefusal();
}

void NameField::ProposeUnlessTyped(std::string name) { _isTyped ? ShowRefusal() : Propose(std::move(name)); }

void NameField::SetMostCharacters(std::size_t most)
{
    _mostCharacters = most;
    _input->SetMostCharacters(most);
}

void NameField::ShowRefusal() { View(*this)["error"].Text(Name().Refusal()); }
