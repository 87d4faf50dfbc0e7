#pragma once

#include "career/creation/avatar_target.h"
#include "ui/panels/base_panel.h"

class Avatar;

/// Somebody's looks, with every choice for one part laid out side by side.
class CreateAvatar_Panel : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    bool HasUnkeptChanges() const override;

    /// Begins with this seed, or for 0 with any man's. `saved` follows when the look has been stored.
    void Edit(AvatarTarget target, int seed, std::function<void()> saved = {});
    void RandomizeAvatar_Pressed();
    void OnEndEdit();
    /// A portrait of somebody with these looks, in what he wears.
    static void Dress(Avatar& portrait, const AvatarTarget& target, int seed);

private:
    void Choose(int seed);
    void ShowTiles();
    void ShowColours();

    Avatar* _avatarPreview = nullptr;
    AvatarTarget _target;
    int _seedBefore = 0;
    std::function<void()> _saved;
};
