/*
 * Chooses the text and voice for events of a siege and hands them to SYSInfoSystem through Tell.
 * What must be remembered between calls lies in static fields of CupCountryConfig: which kinds of
 * engine are still to be announced, and when a death on either side was last told. S_SIDE decides
 * the wording and whether a fallen troop counts as ally or enemy.
 */
using Engine;
using Shared;
using static Client.CupCountryConfig;

namespace Client;

/// <summary>What the scouts call out during a siege.</summary>
internal static class SiegeNotices
{
    private const string Portrait = "Character/Npc/npc1006";
    private const string Voices = "Audio/CupCountry/voice/notice/";
    private const float SecondsBetweenDeaths = 4;

    /// <param name="voices">How many recordings there are, numbered from 1; 0 for a single one without a number.</param>
    public static void Tell(string title, string content, string voice, int voices) => SYSInfoSystem.Instance().AddGuideNotice(
        Portrait, ConstString.Lan("UI_CupCountry_" + title), ConstString.Lan("UI_CupCountry_" + content),
        Voices + voice + (voices > 0 ? $"{Chance.Range(1, voices + 1)}" : ""));

    /// <summary>The first ladder, catapult and ram: of an attacker his own, of a defender any.</summary>
    public static void TellOfEngine(CupCountryBattleWarrior engine)
    {
        var isRed = S_SIDE == ESide.SIDE_Red;
        // An attacker hears only of the engine that directly follows his own troop: with S_INDEX 4
        // that is index 5.
        if (isRed && engine.GetIndex() != S_INDEX + 1)
        {
            return;
        }

        switch (engine.GetWarriorMiliType())
        {
            // Clearing the flag makes the next engine of this kind match no case, so it passes in
            // silence.
            case CCMiliType.CC_DLLMT_Toushi when S_GONGINFO:
                S_GONGINFO = false;
                Tell("Object01", isRed ? "Notice02" : "Notice08", isRed ? "ThrowerReady_Red_0" : "ThrowerReady_Blue_0", 2);
                break;
            case CCMiliType.CC_DLLMT_Chongche when S_QIINFO:
                S_QIINFO = false;
                Tell("Object02", isRed ? "Notice03" : "Notice09", isRed ? "ChongcheReady_Red" : "ChongcheReady_Blue", 0);
                break;
            case CCMiliType.CC_DLLMT_Yunti when S_QIANGINFO:
                S_QIANGINFO = false;
                Tell("Object03", isRed ? "Notice01" : "Notice07", isRed ? "LadderReady_Red_0" : "LadderReady_Blue_0", 2);
                break;
        }
    }

    public static void TellOfDeath(CupCountryBattleWarrior troop)
    {
        var (side, isTroop) = (troop.GetWarriorData().m_eSide, troop.GetWarriorMiliType() <= CCMiliType.CC_DllMT_QiBing);
        // Tested first and without a time limit, so the player's own death is neither held back
        // nor told as an ally's.
        if (troop.GetIndex() == S_INDEX && side == S_SIDE && troop.IsMine)
        {
            Tell("Object04", "Notice05", "Dead_Red_0", 2);
        }
        else if (isTroop && side == S_SIDE && FrameTime.Now > S_ALLY_DIE_TIME + SecondsBetweenDeaths)
        {
            // Only a death that is told moves the clock: after one at 10 s, another at 12 s is
            // silent and one at 14.5 s is told. Enemy deaths run on a clock of their own.
            S_ALLY_DIE_TIME = FrameTime.Now;
            Tell("Object04", "Notice17", "allyDie", 3);
        }
        else if (isTroop && side != S_SIDE && FrameTime.Now > S_ENEMY_DIE_TIME + SecondsBetweenDeaths)
        {
            S_ENEMY_DIE_TIME = FrameTime.Now;
            Tell("Object05", "Notice18", "killenemy", 3);
        }
    }
}
