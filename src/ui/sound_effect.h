/*
 * Numbers the sounds so that they can be looked up by position. No entry sets its own value, so
 * the order of the names alone decides the numbers.
 */
#pragma once

/// A sound effect, a piece of music or a commentary clip, by its place in the sound tables.
enum class SFX : int
{
    // buttonclick is 0 and each name is one more than the one before it. A name put in or taken
    // out shifts all that follow, and tables that go by these numbers must shift with them.
    buttonclick, rewardGiven, incommingMail, panelin, panelout, panelswish, newshit, tweet, incomingCall, hangUp,
    phoneCall, CrowdExcited, CrowdDisappointed1, CrowdDisappointed2, CrowdDisappointed3, CrowdAngry, BallKick,
    NetWhoosh, BallPost, Crowdclaps, Crowdchants, CrowdDrums, CrowdLa, Panelshoosh, buttonclick2, buttonclick3,
    WindSwoosh, CameraClick, GoalCheer, levelcomplete, swoosh1, swoosh2, itemacquired, itemunlock, purchase,
    EnergyBoost, RepReduction, Hoover, BreakNews, endslate, boos, winclaps, rewardplusregister, reward2, reward3,
    countup1, countup2, reward4, crowdmidexcitement, session1, session2, session3, session4, endwhistle,
    upliftingsound, blow, button, click, uiAccept, uiAdd, uiAdvance, uiClear, uiDecline, uiDelete, uiInvestmentconf,
    // uiType is 68 and uityping is 72: two separate entries in spite of their similar names.
    uiInvestmentno, uiMenu, uiPlaymatch, uiType, musicresult, musicintro, startgame, uityping, quality, submit,
    submitteam, construction, stadambient, constructionambient, com3, com4, com5, com6, com7, com8, com9, com10,
    // com12 is 88 and com15 is 89: numbers skipped in the names leave no gap in the values, so a
    // value can't be worked out from a com name by adding a fixed offset.
    com11, com12, com15, com16, com17, com18, com19, com20, com21, com22, com23, com24, com25, com26, com27, com28,
    com29, com30, com31, com32, com35, com36, com37, com38, com39, com42, com43, com44, com45, com46, com47, com50,
    com51, com52, com53, com54, com55, com56, com57, com58, com59, com60, com61, com62, com63, com64, com65, com66,
    com67, com68, com69, com70, com71, com72, com73, com74, com75, com76, com79, com80, com81, com82, com83, com84,
    com85, com86, com87, com88, com89, com90, com91, com92, com93, com94, com95, com96, com97, com98, com99, com100,
    com101, com102, com103, com104, com105, com106, com107, com108, com109, com110, com111, com112, com118, com119,
    com120, com121, com122, com123, com124, com125, com126, com127, com128, com129, com130, com131, com132, com133,
    com134, com135, com136, com137, com138, com139, com140, com141, com142, com143, com144, com145, com146, com147,
    com148, com149, com152, com153, com154, com155, com156, com157, com158, com159, com160, com161, com162, com163,
    com164, com165, com166, com167, com168, com169, com170, com171, com175, com176, com177, com178, com179, com180,
    com181, com182, com183, com184, com185, com186, com187, com188, com189, com190, com191, com192, com193, com194,
    com195, com196, com197, com198, com202, com203, com204, com205, com206, com207, com208, com209, com210, com211,
    com212, com213, com214, com215, com219, com220, com221, com222, com223, com224, com225, com226, com227, com228,
    com232, com233, com234, com235, com236, com237, com238, com239, com240, com241, com242, com243, com244, com245,
    com246, com247, com248, com249, com250, com251, com252, com253, com254, com255, com256, com257, com258, com259,
    com260, com261, com262, com263, com264, com265, com266, com267, com268, com269, com270, com271, com272, com273,
    com276, com277, com278, com279, com282, com283, com284, com285, com286, com287, com288, com289, com290, com291,
    // COUNT equals the number of entries before it as long as it stands last and no entry is given
    // a value of its own. It names no sound, so the valid values run from 0 to COUNT - 1.
    com295, com296, com297, com298, Prematchmusic, travel, COUNT,
};
