using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>What a bar says.</summary>
public partial class UIHPBarItem
{
    private const int UprightNameWidth = 20;

    /// <summary>Beyond these a name gets smaller letters, down to a size that can still be read.</summary>
    private const float LongestName = 130, TallestName = 60;
    private const int SmallestName = 10;

    /// <summary>A portrait is wider than the sign of an arm, and would hide the first letters of a lying name.</summary>
    private const float BesidePortrait = 14;

    private static readonly Color _redName = new Color32(255, 226, 190), _blueName = new Color32(176, 222, 255);

    /// <summary>The troop's own life, and the armour that talents add; anything above these is might.</summary>
    private float m_fOriginalHP, bingjiaPoint;
    private int m_kChargeFxIndex = -1;
    private int _chargeShown = -1;
    private (string? Key, int Value) _attributeShown = ("", 0);

    /// <summary>Upright ones need more room above the bar.</summary>
    public static bool NamesLie => Game.Instance()!.Language is ELanguage.en or ELanguage.th or ELanguage.vi;

    private void ShowWho(Warrior warrior)
    {
        var isRed = warrior.GetSide() == ESide.SIDE_Red;
        var lies = NamesLie;
        m_kBackGround.Sprite = isRed ? "bg_red" : "bg_blue";
        m_kName.Transform.LocalPosition = lies ? new Vector3(-5, 88, 0) : new Vector3(-24, 78, 0);
        m_kName.lineWidth = lies ? 0 : UprightNameWidth;
        (m_kName.text, m_kName.color) = (warrior.GetName(), isRed ? _redName : _blueName);
        ShrinkName(lies);
        if (!lies)
        {
            m_kName.Transform.Parent!.LocalPosition = m_kUprightNameAt;
        }

        var battle = SYSBattleSystem.Instance();
        if (isRed && !warrior.IsCreature() && battle.IsTeamBattleType(-1) && !battle.GetModeRunning(EDllRunMode.RM_REPLAY))
        {
            m_kTexMiliType.Owner.SetActive(false);
            ShowPlayer(warrior.GetData().m_nController);
        }
        else
        {
            RenderUtility.LoadUITextureColored(m_kTexMiliType, CSVUtility.ArmIcon(warrior.GetData().m_eMiliType), false);
        }
    }

    /// <summary>Higher forms have long names.</summary>
    private void ShrinkName(bool lies)
    {
        var (length, limit) = lies ? (m_kName.TextSize.X, LongestName) : (m_kName.TextSize.Y, TallestName);
        if (length > limit)
        {
            m_kName.fontSize = Math.Max(SmallestName, (int)(m_kName.fontSize * limit / length));
        }

        ReachAside = MathF.Max(Wide, lies ? m_kName.TextSize.X : 0) / 2;
        UprightName = lies ? 0 : m_kName.TextSize.Y;
    }

    /// <summary>His portrait takes the place of the arm's sign.</summary>
    private void ShowPlayer(int seat)
    {
        var player = SYSBuzhen.Instance().GetGeneralTeamMyTeam()?.kMembers?.FindLast(member =>
            member.iPos == seat && member.kPlayerBase is not null);
        if (player is not null && UIManager.Instance().GetPlayerAvatarIcon(m_kBody) is { } m_kHeadIcon)
        {
            m_kHeadIcon.Transform.Position = m_kTexMiliType.Transform.Position;
            m_kHeadIcon.Transform.LocalScale = new Vector3(.34f, .34f, 1);
            if (NamesLie)
            {
                m_kName.Transform.Parent!.LocalPosition += new Vector3(BesidePortrait, 0, 0);
            }

            m_kHeadIcon.Owner.SetActive(true);
            m_kHeadIcon.SetData(player.kPlayerBase!.avatarInfo);
        }
    }

    private void SplitLife(Warrior warrior)
    {
        float Bonus(EPassiveSkill talent) => TroopOutfit.HasSoldiers(warrior.GetData().m_eMiliType)
            ? SYSBattleSystem.Instance().GetCardPassiveItemByCSVID(warrior.GetSide(), warrior.GetCSVID(), talent)?.fTroopBuffs
                ?? 0
            : 0;

        bingjiaPoint = Bonus(EPassiveSkill.ES_BingJia) * (CSVDamageFormula.Instance().GetItem(0)?.fHPTroopsCoef ?? 0);
        m_fOriginalHP = (warrior.GetHPInit() - bingjiaPoint) / (1 + Bonus(EPassiveSkill.ES_XiongShi));
        m_kHPCellsMgr.SetTotalHP(m_fOriginalHP);
    }

    private void ShowLife(Warrior warrior)
    {
        var more = warrior.GetHP() - m_fOriginalHP;
        m_kHPCellsMgr.SetXiongShiPoint(MathF.Max(0, more - bingjiaPoint));
        m_kHPCellsMgr.SetBingjiaPoint(Math.Clamp(more, 0, bingjiaPoint));
        m_kHPCellsMgr.SetHP(MathF.Min(warrior.GetHP(), m_fOriginalHP));
        m_kHPCellsMgr.SetShieldPoint(warrior.GetShieldPoint());
        m_kHPCellsMgr.RefreshCells();
    }

    /// <summary>Force or intelligence, as the player has chosen.</summary>
    private void ShowAttribute(Warrior warrior)
    {
        (string? Key, int Value) shown = SYSBattleSystem.Instance().GetBattleAttrType() switch
        {
            EBattleAttrType.EBAT_Wu => ("UI_BattleAttr01", (int)MathF.Round(warrior.GetForce())),
            EBattleAttrType.EBAT_Zhi => ("UI_BattleAttr02", (int)MathF.Round(warrior.GetIntel())),
            _ => (null, 0),
        };
        if (shown != _attributeShown)
        {
            _attributeShown = shown;
            m_kLabelWuli.text = shown.Value == 0
                ? ""
                : ConstString.LanFormat("UI_BattleAttr03", ConstString.Lan(shown.Key), shown.Value);
        }
    }

    private void ShowCharge(Warrior warrior)
    {
        var charges = warrior.ChargeStatus == EChargeStatus.ECS_CHARGING;
        m_kChargeObj.SetActive(charges);
        if (!charges)
        {
            m_kChargeFxIndex = _chargeShown = -1;
            return;
        }

        if (_chargeShown != warrior.ChargeCount)
        {
            _chargeShown = warrior.ChargeCount;
            ShowChargeCount($"{_chargeShown}");
        }

        if (CSVUnitSkillCharge.Instance().GetItem(warrior.ChargeSkillId) is not { } row)
        {
            DebugEx.LogError($"CSVUnitSkillCharge表没有id-------{warrior.ChargeSkillId}");
        }
        else if (Array.FindLastIndex(row.fCharge, least => warrior.ChargeValue >= least) is >= 0 and var stage
            && stage != m_kChargeFxIndex)
        {
            SYSBattleSystem.Instance().m_kChargeData[warrior.GetGlobalIndex()] = m_kChargeFxIndex = stage;
            m_kChargeBb.Texture = row.strBg.Split('|').ElementAtOrDefault(stage) is { } glow and not "0"
                ? ResourceMgr.SyncLoadTexture(glow, false)
                : null;
        }
    }

    private void ShowChargeCount(string digits)
    {
        foreach (var (place, picture) in m_kChargeNums.Index())
        {
            picture.Owner.SetActive(place < digits.Length);
            RenderUtility.LoadUITextureColored(picture,
                place < digits.Length ? $"UI/_Word/icon_ChargeNumber{digits[place]}_tex" : null, false);
        }

        m_kNumGrid.Reposition();
    }
}
