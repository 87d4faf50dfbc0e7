#pragma once

#include "messages/mail/mail_reader.h"
#include "ui/kit/view.h"

/// The reader: one mail in full, beside the list or instead of it.
class MailDisplay_Panel
{
public:
    /// Opens it; none empties the reader.
    void SetMail(Mail* mail);
    Mail* GetMail() const { return _mail.get(); }
    /// It has left the inbox since it was opened.
    bool HasMailGone() const;
    /// `next` is the term of the button that leads on, empty for none.
    void Fill(View reader, std::string_view next) const;

private:
    void FillHeading(View reader) const;
    void SetButtons(View reader, const MailPage& page, std::string_view next) const;

    std::shared_ptr<Mail> _mail;
    bool _wentOnOpening = false;
};
