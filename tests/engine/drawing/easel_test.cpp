#include "engine/drawing/easel.h"

#include <gtest/gtest.h>
#include <numbers>

using namespace engine;

namespace
{
Easel DrawnOn100(const std::string& shapes)
{
    Easel easel(100, 100);
    easel.SetColor("club", Rgb(0x00FF00));
    easel.Draw(Sheet("<svg><g id='all'>" + shapes + "</g></svg>"), "all");
    return easel;
}

double CoveredPixels(const Easel& easel)
{
    double covered = 0;
    for (std::size_t i = 3; i < easel.Result().size(); i += 4)
        covered += easel.Result()[i] / 255.0;
    return covered;
}
}

TEST(Easel, ShapesCoverWhatTheyMeasure)
{
    constexpr double kPi = std::numbers::pi;
    const std::pair<const char*, double> cases[] = {
        {"<rect x='10.25' y='10.5' width='30' height='20'/>", 600},
        {"<circle cx='50' cy='50' r='40'/>", kPi * 1600},
        {"<circle r='40'/>", kPi * 400}, // three quarters lie outside
        {"<path d='M-50 0L150 100H-50z'/>", 5000},
        {"<path d='m50 50h30a30 30 0 1 0-30 30z'/>", kPi * 900 * 0.75},
        {"<path d='M0 60Q30 0 60 60z'/>", 1200},
        {"<path d='M0 0h50v50H0zM10 10h20v20H10z'/>", 2500},
        {"<path d='M0 0h50v50H0zM10 10h20v20H10z' fill-rule='evenodd'/>", 2100},
        {"<path d='M20 20L50 60' stroke='#000' stroke-width='10'/>", 500 + kPi * 25},
        {"<path d='M10 50H95' stroke='#000' stroke-width='10' stroke-dasharray='0 20'/>", 5 * kPi * 25},
        {"<defs><rect id='a' width='10' height='20'/></defs><use href='#a' transform='translate(50) rotate(90) "
         "scale(2)'/>",
         800},
        {"<clipPath id='c'><rect width='30' height='100'/></clipPath><rect width='100' height='40' "
         "clip-path='url(#c)'/>",
         1200},
        {"<rect x='200' y='-300' width='10' height='10'/>", 0},
    };
    for (const auto& [shapes, area] : cases)
        EXPECT_NEAR(CoveredPixels(DrawnOn100(shapes)), area, area * 0.01) << shapes;
}

TEST(Easel, CodeColoursSwatchesAndLaterShapesLieOnTop)
{
    const Easel easel = DrawnOn100("<linearGradient id='club'><stop stop-color='#00F'/></linearGradient>"
                                   "<g fill='url(#club)'><rect width='9' height='9'/></g>"
                                   "<rect width='1' height='1' fill='#F00' opacity='.2'/>");
    EXPECT_EQ(Easel::Pixels(easel.Result().begin(), easel.Result().begin() + 8),
              (Easel::Pixels{51, 204, 0, 255, 0, 255, 0, 255}));
}

TEST(Easel, RefusesDrawingsThatAreWrong)
{
    for (const char* shapes :
         {"<path d='M0 0L5'/>", "<path d='M0 0h5z 3'/>", "<path d='5 5'/>", "<rect fill='red'/>", "<use href='#none'/>",
          "<use href='#all'/>", "<g transform='skewX(3)'/>", "<circle r='5' fill='url(#none)'/>", "<g>"})
        EXPECT_THROW(DrawnOn100(shapes), std::runtime_error) << shapes;
}
