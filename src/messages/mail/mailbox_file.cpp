#include "messages/mail_manager.h"

#include "engine/core/json.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"

template <class Archive>
void Mail::JsonFields(Archive& io)
{
    io("_mailID", _mailID);
    io("_sender", _sender);
    io("_sendDate", _sendDate);
    io("_requiresAction", _requiresAction);
    io("_mailExpiry", _mailExpiry);
    io("_read", _read);
    io("_appearDate", _appearDate);
    io("_playerID", _playerID);
    io("_staffID", _staffID);
    io("_clubID", _clubID);
    io("_fixedString1", _fixedString1);
    io("_compID", _compID);
    io("_value1", _value1);
    io("_value2", _value2);
    io("_value3", _value3);
    io("_value4", _value4);
    io("_value5", _value5);
    io("_mailType", _mailType);
    io("_playerName", _namedPlayer.name);
    io("_playerBorn", _namedPlayer.born);
    io("_staffName", _namedStaff.name);
    io("_staffBorn", _namedStaff.born);
    io("_wording", _wording);
}

bool MailManager::Save()
{
    std::vector<Mail> mails;
    for (const auto& mail : All())
    {
        mails.push_back(*mail);
        mail->RevertCaretakerID();
    }
    return DataManager::Instance()->WriteDataFile(kFileName, engine::ToJson(mails));
}

void MailManager::Load(const std::optional<std::string>& file)
{
    std::vector<Mail> mails;
    if (file)
        engine::FromJson(*file, mails);
    for (const Mail& mail : mails)
        if (!engine::IsMember(mail._mailType))
            throw std::runtime_error(
                fmt::format("{} holds a mail of the unknown kind {}", kFileName, engine::NameOf(mail._mailType)));
    _mailBox.clear();
    _pendingMail.clear();
    for (const Mail& mail : mails)
        (mail._appearDate > DateManager::gameDate ? _pendingMail : _mailBox).push_back(std::make_shared<Mail>(mail));
}
