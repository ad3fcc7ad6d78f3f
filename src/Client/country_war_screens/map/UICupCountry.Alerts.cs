using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

// What happens in the war: cities that change hands or burn, and countries that fall.
public partial class UICupCountry
{
    private const float Banner = 1.5f;
    private const float AttackBanner = 3;
    private const float FireLasts = 180;
    private const float MarkLasts = 3;
    private const int MostMarks = 3;

    /// <summary>A country's fall is shown over the window of its affairs, and under what the player gets back then.</summary>
    private const int OverWindows = 4;

    [Layout] public SceneObject m_kWarningPanel;
    [Layout] public UILabel m_kWarningLabel;
    [Layout] public SceneObject m_kBeAttacked;
    [Layout] public UILabel m_kBeAttackedLabel;

    private readonly List<List<int>> changedInfoPool = [];
    private readonly List<string> beAttackedInfoPool = [];

    /// <summary>By city: what burns and until when, on the map and on the small one.</summary>
    private readonly Dictionary<int, (SceneObject Fire, float End)> m_kFXBeAttackedInMap = [];
    private readonly Dictionary<int, (SceneObject Mark, float End)> m_kFXBeAttackedInMiniMap = [];

    private UICupCountryDieOut? m_kUICupCountryDieOut;

    /// <param name="changedInfo">The city, its new owner and the one before.</param>
    public void OnWarningInfo(List<int> changedInfo)
    {
        var (city, now, before, mine) = (changedInfo[0], changedInfo[1], changedInfo[2], War.getMyselfFaction());
        refreshFlagColor(city);
        if (now == mine && before != mine)
        {
            MessageHelper.Broadcast(MessageName.MN_CC_CityFactionChangedShowFX, city);
        }

        changedInfoPool.Add(changedInfo);
        if (changedInfoPool.Count == 1)
        {
            RunRoutine(ShowChanges());
        }

        if (m_kFXBeAttackedInMap.Remove(city, out var burning))
        {
            Scenes.Destroy(burning.Fire);
        }
    }

    public void _updateFire() => PutOut(m_kFXBeAttackedInMap);

    public void _updateMiniMapFire() => PutOut(m_kFXBeAttackedInMiniMap);

    /// <summary>What a siege has changed that the player comes back from.</summary>
    public void showPrebattleVictoryEffects()
    {
        if (War.m_kPrebattleData is not { } before)
        {
            return;
        }

        var (city, owner) = (before.m_kCityID, War.findCityFactionIDByCityID(before.m_kCityID));
        var engine = CSVCupCountryCitys.Instance().GetItem(city)?.nQixieType ?? (int)eCCQixieType.E_CC_QX_COUNT;
        if (owner == War.getMyselfFaction() && owner != before.m_kPreFaction && engine < before.m_kOwnBuff.Length
            && before.m_kOwnBuff[engine] == 0 && engine < 3)
        {
            RunRoutine(showBuffFx(engine));
        }

        if (owner != before.m_kPreFaction)
        {
            OnWarningInfo([city, owner, before.m_kPreFaction]);
        }

        War.m_kPrebattleData = null;
    }

    public void onMyNationDeadInfo(string message)
    {
        if (m_eCCTagType != ECCOfficerTagType.ECCTT_NONE)
        {
            SetTagType(ECCOfficerTagType.ECCTT_NONE);
        }

        m_kMyMarkIcon.SetActive(false);
        m_lastInCity.OrNull()?.SetSelfInCity(false);
        showNationDeadPrefab(message, 0);
        hideAllPanel();
        m_bDeadFlag = true;
        m_kOfficerBtnRoot.SetActive(false);
        m_kBtnKingWill.SetActive(false);
        m_kBtnJoinShanZei.SetActive(true);
    }

    public void onOtherNationDeadInfo(string message) => showNationDeadPrefab(message, 1);

    /// <param name="type">0 for the player's own country.</param>
    public void showNationDeadPrefab(string message, int type)
    {
        m_kUICupCountryDieOut = m_kUICupCountryDieOut.OrNull()
            ?? ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_DieOut_Perfab", true, false)?.Get<UICupCountryDieOut>();
        if (m_kUICupCountryDieOut.OrNull() is { } word)
        {
            Windows.AddDepth(Owner, word.Owner);
            Windows.SetDepth(word.Owner, Math.Max(OverWindows, Windows.GetDepth(word.Owner)));
            word.Owner.SetActive(true);
            word.SetData(message, type);
        }
    }

    private static void PutOut(Dictionary<int, (SceneObject Sight, float End)> sights)
    {
        if (sights.Count > 0)
        {
            foreach (var (city, sight) in sights.Where(static pair => pair.Value.End <= FrameTime.Now).ToList())
            {
                Scenes.Destroy(sight.Sight);
                sights.Remove(city);
            }
        }
    }

    private IEnumerator ShowChanges()
    {
        yield return new WaitSeconds(Banner);
        while (changedInfoPool.Count > 0)
        {
            var (change, mine) = (changedInfoPool[0], War.getMyselfFaction());
            var (isWon, isLost) = (change[1] == mine && change[2] != mine, change[2] == mine && change[1] != mine);
            m_kWarningPanel.SetActive(isWon || isLost);
            if (isWon || isLost)
            {
                m_kWarningLabel.text = ConstString.LanFormat(isWon ? "UI_CupCountry_FightWin" : "UI_CupCountry_FightFailure",
                    War.GetCityName(change[0]));
                WarUI.Say("Audio/CupCountry/voice/warning/cc_warning_" + (isWon ? "occupy" : "occupied"));
            }

            // It keeps its place while it is shown, so that no second routine begins.
            yield return new WaitSeconds(Banner);
            changedInfoPool.RemoveAt(0);
        }

        m_kWarningPanel.SetActive(false);
    }

    private void TellOfDefence(CCDisbandTeam end, CCCity city)
    {
        if (War.GetCityName(city.csvID) is not { Length: > 0 } name)
        {
            DebugEx.LogError($"无法获取CityID为{city.csvID}的名称");
            return;
        }

        if (city.faction != end.preCityFaction || end.reason != (int)ECCTeamEnd.Fought)
        {
            return;
        }

        Burn(city.csvID);
        if (city.faction == War.getMyselfFaction() && MarkAttack(city.csvID))
        {
            beAttackedInfoPool.Add(ConstString.LanFormat("UI_CupCountry_BeAttacked", name));
            if (beAttackedInfoPool.Count == 1)
            {
                RunRoutine(ShowAttacks());
            }
        }
    }

    private void Burn(int city)
    {
        var fire = m_kFXBeAttackedInMap.GetValueOrDefault(city).Fire.OrNull();
        if (fire is null && LoadThing("Fx/Ghz/FX_CityFire_Big_01") is { } made)
        {
            fire = made;
            fire.Transform.Position = War.findCityBuildingByCityID(city);
            Sound(fire, "Audio/CupCountry/effect/BeAttacked");
        }

        if (fire is not null)
        {
            m_kFXBeAttackedInMap[city] = (fire, FrameTime.Now + FireLasts);
        }
    }

    private bool MarkAttack(int city)
    {
        if (!m_miniMapCityDict.TryGetValue(city, out var dot))
        {
            DebugEx.LogError($"无法找到city{city}的小地图位置");
            return false;
        }

        var mark = m_kFXBeAttackedInMiniMap.GetValueOrDefault(city).Mark.OrNull();
        if (mark is null && m_kFXBeAttackedInMiniMap.Count <= MostMarks
            && UIEffects.Add(m_kMiniMapCityAnchor, "Fx/Guozhan/Fx_UI_DynamicTips", UIEffects.InFront) is { } made)
        {
            mark = made;
            mark.SetLayerBelow(m_kMiniMapPanel.Layer);
            mark.Transform.LocalPosition = dot.Transform.LocalPosition with { Z = -10 };
            mark.Transform.LocalScale = new Vector3(16, 16, 1);
            WarUI.Say("Audio/CupCountry/effect/Prompt02");
        }

        if (mark is not null)
        {
            m_kFXBeAttackedInMiniMap[city] = (mark, FrameTime.Now + MarkLasts);
        }

        return true;
    }

    private IEnumerator ShowAttacks()
    {
        while (beAttackedInfoPool.Count > 0)
        {
            m_kBeAttackedLabel.text = beAttackedInfoPool[0];
            m_kBeAttacked.SetActive(true);
            yield return new WaitSeconds(AttackBanner);
            beAttackedInfoPool.RemoveAt(0);
        }

        m_kBeAttacked.SetActive(false);
    }
}
