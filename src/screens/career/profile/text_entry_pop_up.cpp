#include "screens/career/profile/text_entry_pop_up.h"

#include "presentation/user/name_field.h"
#include "ui/kit/view.h"

static const char* WhatIsNamed(const Renaming& target)
{
    if (target.editClub)
        return target.editMainName ? "NameOfClub" : "NameOfGround";
    if (target.competitionID != CompetitionID::None)
        return "NameOfCompetition";
    return target.editMainName ? "NameSurname" : "NameFirst";
}

void TextEntryPopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.Get("name", inputField);
    layout.Get("initial", inputFieldInitial);
    layout.On("Typed", [this] { ShowWhetherFit(); });
    layout.On("Save", [this] { OnEndEdit(); });
}

void TextEntryPopUp::Edit(Renaming target)
{
    _target = target;
    View(*inputFieldInitial).Show(target.HasInitial());
    inputFieldInitial->SetMayBeEmpty(!target.HasInitial());
    inputFieldInitial->Propose(target.Initial());
    View(*inputField)["label"].Term(WhatIsNamed(target));
    inputField->SetMayBeEmpty(target.Read("").IsFit());
    inputField->SetMostCharacters(target.MostCharacters());
    inputField->Propose(target.Name());
    ShowWhetherFit();
    BringIn();
    inputField->Input().Select();
}

void TextEntryPopUp::ShowWhetherFit()
{
    View(*this)["save"].Usable(inputField->Name().IsFit() && inputFieldInitial->Name().IsFit());
}

void TextEntryPopUp::OnEndEdit()
{
    if (_target.Store(inputField->Input().GetText(), inputFieldInitial->Input().GetText()))
        Dismiss();
}
