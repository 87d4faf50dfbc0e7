#pragma once

#include "engine/scene/node.h"

class Avatar;
class Mail;

/// `<mail-entry/>`: one row of the inbox.
class EmailEntry : public engine::Component
{
public:
    void SetMail(Mail& mail);
    /// The sender's portrait.
    static void SetupAvatar(const Mail& mail, Avatar& avatar);
};
