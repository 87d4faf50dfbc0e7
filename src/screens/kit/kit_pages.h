#pragma once

#include "screens/kit/made_up.h"
#include "ui/panels/base_panel.h"

/// A page that shows the kit with made-up content. Its layout can open the others with "Open(N)".
class KitPage : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    using BasePanel::BringIn;
    /// In the theme's own accent, whatever club the user has.
    void BringIn(bool calledByManager) override;

protected:
    virtual void Fill(View screen, engine::Binder& layout) = 0;
    static void Open(int page);
};

/// Every widget in every state.
class Kit : public KitPage
{
    void Fill(View screen, engine::Binder& layout) override;
    void ShowFormation();

    std::vector<std::string> _shirts = {"1", "4", "5", "8", "7", "11", "9"};
};

/// The dashboard.
class KitHome : public KitPage
{
    void Fill(View screen, engine::Binder& layout) override;
};

/// The table.
class KitSquad : public KitPage
{
public:
    void ShowPlayers(int count);

private:
    void Fill(View screen, engine::Binder& layout) override;

    int _count = 0;
    bool _bestFirst = true;
};

/// List and detail.
class KitInbox : public KitPage
{
    struct Letter
    {
        const char *from, *subject;
        int face;
        bool isRead;
    };
    void Fill(View screen, engine::Binder& layout) override;
    void Refresh();

    std::vector<Letter> _letters;
    Letter _open{};
};

/// The profile.
class KitPlayer : public KitPage
{
    void Fill(View screen, engine::Binder& layout) override;
};

class KitConversation : public KitPage
{
    void Fill(View screen, engine::Binder& layout) override;
};

/// A form in a pop-up.
class KitOffer : public KitPage
{
    void Fill(View screen, engine::Binder& layout) override;
};

/// The live page.
class KitMatch : public KitPage
{
    void Fill(View screen, engine::Binder& layout) override;
};
