#pragma once

#include "app/screens.h"
#include "app/tools/script.h"
#include "engine/scene/screen.h"
#include "engine/scene/stage.h"
#include "engine/storage/scratch_folder.h"
#include "ui/scenes/change_scene.h"
#include "world/persistence/data_manager.h"

#include <gmock/gmock.h>
#include <sstream>

/// The game under a script's hand, for what a road can't say: a test may enter screens of its own in `area`, and look
/// at the world between the lines.
class DrivenTest : public testing::Test
{
protected:
    DrivenTest()
    {
        engine::Stage::Clear();
        engine::Screen::SetSize(360, 640);
        Screens::Register();
    }
    ~DrivenTest() override
    {
        script.ForgetLog();
        script.LoadCareer("none");
        engine::Stage::Clear();
        Catalogue::Gather();
        engine::Screen::SetSize(1280, 800);
        engine::Files::UseDataFolder(_dataFolder);
    }

    void EnterWorkshop()
    {
        ChangeScene::GoToScene(kWorkshop);
        engine::Stage::Frame(0);
        Play("wait 0.5");
    }
    /// Stops at the first error, which fails the test. Gives what was answered.
    std::string Play(const std::string& lines)
    {
        answers.str("");
        std::istringstream text(lines);
        for (std::string line; std::getline(text >> std::ws, line);)
            if (!script.Answer(line))
            {
                ADD_FAILURE() << line << "\n" << answers.str();
                break;
            }
        return answers.str();
    }
    /// The answer to a line that has to fail.
    std::string Refusal(const std::string& line)
    {
        answers.str("");
        EXPECT_FALSE(script.Answer(line)) << line;
        return answers.str();
    }

private:
    engine::Files::Path _dataFolder = engine::Files::SaveFolder().parent_path();

protected:
    engine::ScratchFolder device;
    std::ostringstream answers;
    Script script{device, answers, {}};
    Catalogue area{"test"};
};
