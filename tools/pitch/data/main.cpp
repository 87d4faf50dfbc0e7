// pitch_maker FOLDER: writes all that the pitch reads.
#include "pitch/ball/ball_look_up.h"
#include "tools/pitch/data/formation_maker.h"
#include "tools/pitch/data/repertoire.h"
#include "tools/pitch/figure/clip_file.h"

#include <iostream>

using namespace HVQEngine;
using engine::Files;

int main(int count, char** arguments)
try
{
    // The program's own name counts as the first argument. Whatever is thrown in here ends in the
    // handler below with exit code 1, and files written before it stay.
    if (count != 2)
        throw std::runtime_error("Name the folder to write into.");
    const Files::Path folder = arguments[1];
    BallLookUp::Make(folder);
    for (const TDBFormInfo* formation : TDBFormInfo::kBaseFormations)
        Resources::Write(folder / FormationData::FileOf(formation->fname), MakeFormation(*formation));

    // Export numbers the skills by their place in All(), so the same list can be indexed by iID
    // below. Exporting another list would pair clips with the wrong entries.
    const repertoire::Database database = repertoire::Export(repertoire::All());
    for (const Anim& entry : database.entries.entries)
    {
        const repertoire::Skill& skill = repertoire::All()[entry.iID];
        const Files::Path file = folder / entry.ClipName();
        // The clip's name may contain folders, so they are made first.
        Files::CreateFolder(file.parent_path());
        Files::Write(file, figure::ClipFile(figure::Motion(skill.movement), skill.name));
    }
    Resources::Write(folder / "OPCODES", database.commands);
    Resources::Write(folder / "DB", database.entries);
}
catch (const std::exception& error)
{
    std::cerr << error.what() << '\n';
    return 1;
}
