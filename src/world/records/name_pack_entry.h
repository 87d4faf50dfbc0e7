#pragma once

/// How a name pack names a player or a member of staff. Both directions share it.
template <class Archive, class Id, class Name, class Avatar>
void NamePackEntry(Archive& io, Id& id, Name& name, Avatar& avatarID)
{
    io.Int16(id);
    io.Text(name);
    io.Int32(avatarID);
}
