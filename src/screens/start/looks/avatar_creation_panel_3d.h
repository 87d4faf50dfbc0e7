#pragma once

#include "career/creation/avatar_target.h"
#include "ui/panels/base_panel.h"

class Avatar3D;
class PackShelf;

/// Somebody's looks, a part at a time. In a new game it is the step after the user's name.
class AvatarCreationPanel_3D : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    /// The first face of a new game waits while the user goes back to his name.
    bool HasUnkeptChanges() const override { return !_isFirstFace && IsDesigned(); }
    bool HasFirstFace() const { return _isFirstFace && IsDesigned(); }

    void EditUser() { Edit({}); }
    void EditPlayer(Player* player) { Edit({.editPlayer = player}); }
    void EditStaff(Staff* staff) { Edit({.editStaff = staff}); }
    void RandomizeAvatar();
    void OnFinishEdit();
    int GetAvatarID() const;

private:
    void Edit(AvatarTarget target);
    void ShowFigure(int seed);
    void AvatarChanged();
    void Browse();
    void StartNewGame();
    bool IsDesigned() const { return GetAvatarID() != _seedBefore; }

    Avatar3D* _avatarPreview = nullptr;
    AvatarTarget _target;
    std::shared_ptr<PackShelf> _packs;
    bool _isFirstFace = false;
    int _seedBefore = 0;
};
