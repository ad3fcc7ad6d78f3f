using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Shared.EActivityType;

namespace Client;

/// <summary>An activity without a panel of its own: its picture, what it offers, and the way to it.</summary>
public partial class UIActivityPanel3 : Component
{
    public const string capture_key = "SharePlayer.png";

    // The only one that shows its dates.
    private const int DatedActivity = 100890;

    // In the tables, for a text that isn't there.
    private const string NoText = "NULL";

    private const float SpringStrength = 13;

    // How much wider and higher the plate is than the text on it.
    private static readonly Vector2 PlateMargin = new(18, 14);

    public static readonly Vector2 capture_range = new(711, 441);

    [Layout] public TextureCutter m_kTexBg;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UILabel m_kLabBtnContent;
    [Layout] public UIDrawPanel m_kSpring;
    [Layout] public SceneObject m_kObjEx;
    [Layout] public UIPicture m_kTexExTitle;
    [Layout] public UILabel m_kLabExTime;
    [Layout] public UISprite m_kPlate;
    [Layout] public UILabel m_kLabExDes01;
    [Layout] public UILabel m_kLabExDes02;
    [Layout] public SceneObject m_kBtnExJoin;
    [Layout] public UILabel m_kLabExJoin;
    [Layout] public UILabel m_kLabInfoText;
    [Layout(Optional = true)] public UIShareHide? m_kShareObj;
    [Layout] public UILabel m_kLabel_OpenTime;

    /// <summary>What to do and what it brings, for those without other texts.</summary>
    [Layout] public SceneObject m_kObjAbout;
    [Layout] public UISprite m_kPlateAbout;
    [Layout] public UILabel m_kLabAbout;

    private int m_nActivityId;
    private CSVActivity.Item? m_kActivityItem;
    private Dictionary<int, CSVResources.Item>? allResource;

    public void SetData(int nActivityID)
    {
        (m_nActivityId, m_kActivityItem) = (nActivityID, CSVActivity.Instance().GetItem(nActivityID));
        if (m_kActivityItem is not { } row)
        {
            return;
        }

        m_kTexBg.SetData(row.strGBBasePic);
        var isInvitation = IsInvitation(row);
        m_kLabBtnContent.text = isInvitation ? ConstString.Lan("SocialShare") : JoinText(row);
        m_kBtnJoin.SetActive(isInvitation || SYSActivitySystem.Instance().GetActivityShowUIType(nActivityID) != 0);
        ShowExtraReward(row);
        Owner.SetActive(true);
        SpringPanel.Start(m_kSpring.Owner, m_kSpring.Transform.LocalPosition with { Y = 0 }, SpringStrength);
        CheckExCondition();
        m_kObjAbout.SetActive(!m_kObjEx.Active && !m_kLabInfoText.Owner.Active);
        m_kLabAbout.text = row.strTip;
        Underlay(m_kPlateAbout, m_kLabAbout);
        m_kLabel_OpenTime.Owner.SetActive(nActivityID == DatedActivity);
        if (nActivityID == DatedActivity)
        {
            // Others may begin again and again, and have no date.
            m_kLabel_OpenTime.text =
                $"{UT_TimeSystem.WrittenDay(row.strOpenTime)} -- {UT_TimeSystem.WrittenDay(row.strCloseTime)}";
        }
    }

    public Dictionary<int, CSVResources.Item> GetAllResource() => allResource ??= Kinds();

    /// <summary>The row that names a kind of resource as a whole.</summary>
    private static Dictionary<int, CSVResources.Item> Kinds()
    {
        Dictionary<int, CSVResources.Item> kinds = [];
        for (var id = 1; CSVResources.Instance().GetItem(id) is { } row; id++)
        {
            if (row.nSubType == 0)
            {
                kinds.TryAdd(row.nType, row);
            }
        }

        return kinds;
    }

    /// <summary>Numbers from 3 to 17 are nParam3 to nParam17; 18 and 19 are the first two texts.</summary>
    public static int GetConfigValue(CSVActivity.Item row, int num) => num switch
    {
        >= 3 and <= 17 => row.Number(num),
        18 => Value(row.strParam1),
        19 => Value(row.strParam2),
        _ => 0,
    };

    public void CheckExCondition()
    {
        switch ((EActivityType)m_kActivityItem!.nType)
        {
            case EAT_ExtraReward or EAT_LotteryCard:
                ShowNormalContent();
                ShowLotteryCardInfo();
                break;
            case EAT_FirstRechargeBack or EAT_NormalRechargeBack:
                ShowNormalContent();
                ShowRechargeBackInfo();
                break;
            case EAT_Smriti or EAT_MagicWeaponLottery or EAT_RuneLottery:
                ShowNormalContentWithoutTexTitle();
                ShowRechargeBackInfo();
                break;
            default:
                m_kObjEx.SetActive(false);
                break;
        }
    }

    public void ShowNormalContent()
    {
        var row = m_kActivityItem!;
        var hasContent = row.strParam5 != NoText;
        m_kObjEx.SetActive(hasContent);
        if (!hasContent)
        {
            return;
        }

        ShowParts(true);
        m_kTexExTitle.pivot = UIWidget.Pivot.TopLeft;
        m_kTexExTitle.Transform.LocalPosition = new Vector3(-157, 187, 0);
        if (RenderUtility.LoadUITextureColored(m_kTexExTitle, row.strParam5, true))
        {
            m_kTexExTitle.TakeOwnSize();
        }

        m_kLabExTime.text = SYSActivitySystem.Instance().GetActivityLastTime(m_nActivityId);
        ShowTexts(row);
        UIEventListener.Get(m_kBtnExJoin).onClick = OnJoin;
        m_kLabExJoin.text = row.strBtnText;
        m_kBtnJoin.SetActive(false);
    }

    public void ShowNormalContentWithoutTexTitle()
    {
        m_kObjEx.SetActive(true);
        ShowParts(false);
        ShowTexts(m_kActivityItem!);
    }

    /// <summary>At the foot of the picture, beside the large button if that is shown.</summary>
    public void ShowRechargeBackInfo() =>
        Place(new Vector3(m_kBtnJoin.Active ? 46 : 10, -210, 0), 375, new Vector3(-59, -145, 0));

    public void ShowLotteryCardInfo()
    {
        m_kLabExTime.text = "";
        Place(new Vector3(-120, 15, 0), 347, new Vector3(340, -158, 0));
    }

    protected override void OnCreated()
    {
        this.Listen<string, string>(MessageName.MN_CAPTURE_SCREEN_SUCCESS, OnCaptureCamera);
        UIEventListener.Get(m_kBtnJoin).onClick = OnJoin;
    }

    private static string JoinText(CSVActivity.Item row) =>
        row.strBtnText is { Length: > 0 } own ? own : ConstString.Lan("UI_HUODONG_Join");

    private static int Value(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void ShowParts(bool all)
    {
        m_kTexExTitle.Owner.SetActive(all);
        m_kLabExTime.Owner.SetActive(all);
        m_kLabExJoin.Owner.SetActive(all);
        m_kBtnExJoin.SetActive(all);
    }

    private void ShowTexts(CSVActivity.Item row)
    {
        m_kLabExDes01.text = row.strTip;
        m_kLabExDes02.text = row.strParam6 == NoText ? "" : row.strParam6;
    }

    private void Place(Vector3 text, int width, Vector3 button)
    {
        m_kLabExDes01.Transform.LocalPosition = text;
        m_kLabExDes01.SetSize(width, m_kLabExDes01.height);
        Underlay(m_kPlate, m_kLabExDes01);
        m_kBtnExJoin.Transform.LocalPosition = button;
    }

    /// <summary>Fits the plate to the text that the label, which begins at its left, really shows.</summary>
    private static void Underlay(UISprite plate, UILabel label)
    {
        var (shown, size) = (label.TextSize, label.TextSize + PlateMargin);
        plate.Transform.LocalPosition = label.Transform.LocalPosition + new Vector3(shown.X / 2, 0, 0);
        plate.SetSize((int)size.X, (int)size.Y);
    }

    /// <summary>
    /// What such an activity brings: a resource and an amount, which the row names in one of several places. The last number is
    /// how many draws are still missing.
    /// </summary>
    internal static string? ExtraReward(CSVActivity.Item row)
    {
        var place = Value(row.strParam3);
        var (kind, amount) = place > 6 ? (GetConfigValue(row, 18), GetConfigValue(row, 19))
            : place < 0 ? (0, 0)
            : (GetConfigValue(row, (2 * place) + 3), GetConfigValue(row, (2 * place) + 4));
        return row.nType == (int)EAT_ExtraReward && row.strParam3 != NoText
            && Kinds().GetValueOrDefault(kind) is { } thing
                ? StringHelper.SafeStringFormat(row.strTip, row.nParam17, thing.strTitle, amount,
                    row.nParam1 - (SYSActivitySystem.Instance().GetPlayerDataById(row.id)?.iParam?.FirstOrDefault() ?? 0))
                : null;
    }

    private void ShowExtraReward(CSVActivity.Item row)
    {
        m_kLabInfoText.text = ExtraReward(row) ?? "";
        m_kLabInfoText.Owner.SetActive(m_kLabInfoText.text.Length > 0);
        m_kLabInfoText.Transform.LocalPosition = new Vector3(150, -187, 0);
    }
}
