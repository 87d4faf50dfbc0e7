#pragma once
// The data that the build makes for the pitch (tools/pitch), found by name.

#include "engine/core/bytes.h"
#include "engine/storage/files.h"

#include <cmath>

namespace HVQEngine::Resources
{
inline engine::Files::Path Find(const std::string& name) { return engine::Files::Shipped("pitch/" + name); }
inline bool Exists(const std::string& name) { return engine::Files::Exists(Find(name)); }

/// Throws, with the file's name, unless the file holds exactly what the record asks for.
template <class Record>
void Read(const std::string& name, Record& record)
{
    const engine::Bytes bytes = engine::Files::Read(Find(name));
    engine::ByteReader reader(name, bytes);
    record.Fields(reader);
    if (!reader.AtEnd())
        reader.Refuse("it is longer than it should be");
}

template <class Record>
void Write(const engine::Files::Path& file, const Record& record)
{
    engine::Files::CreateFolder(file.parent_path());
    engine::Files::Write(file, engine::ToBytes(record));
}

/// A length or a speed. None on a pitch is anywhere near the limit, and what is no number at all fails it too.
template <class Archive>
void Measure(Archive& io, float& value)
{
    io.Real(value);
    if constexpr (Archive::kReading)
        if (!(std::abs(value) < 5000))
            io.Refuse("it holds an impossible measure");
}
}
