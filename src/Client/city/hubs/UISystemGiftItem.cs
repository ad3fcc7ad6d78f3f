using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A system, how it opens, and its gift.</summary>
public class UISystemGiftItem : Component
{
    /// <summary>How many bits for gifts the player's record has.</summary>
    public const int Gifts = 64;

    /// <summary>There are as many landscapes for the rows, which take turns.</summary>
    private const int Lands = 5;

    [Layout] public UIPicture m_kTexLand;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabAbout;
    [Layout] public UILabel m_kLabWhen;
    [Layout] public SceneObject m_kObjGift;
    [Layout] public SceneObject m_kBtnTake;
    [Layout] public SceneObject m_kObjTaken;

    // What else a system says of itself stands in the line above.
    private const int LinesOfCondition = 2;

    private CSVSystemLimit.Item? _row;
    private UIResIcon? _gift;

    public void SetData(CSVSystemLimit.Item row)
    {
        _row = row;
        var (isOpen, isTaken) = (PlayerData.Instance().IsLimitOpened(row.id), PlayerData.Instance().IsLimitCanReward(row.nOrder));
        Owner.Name = $"Gift{row.id}";
        RenderUtility.LoadUITextureColored(m_kTexLand, $"UI/System/land{row.nOrder % Lands + 1}_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexIcon, row.strIcon, true);
        m_kLabName.text = row.strDesc;
        m_kLabAbout.text = row.strSystemDesc;
        m_kLabWhen.text = isOpen
            ? ""
            : string.Join(' ', SYSInfoSystem.Instance().GetSystemOpenDesc(row.id).Split('\n').Take(LinesOfCondition));
        _gift = _gift.OrNull() ?? SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kObjGift);
        _gift.OrNull()?.SetResData(SYSInfoSystem.Instance().FillResData(row.arrExtraReward[0], row.arrExtraReward[1],
            row.arrExtraReward[2]));
        m_kBtnTake.SetActive(isOpen && !isTaken);
        UIPromptManager.BindPromptForButton(m_kBtnTake, true, false);
        m_kObjTaken.SetActive(isTaken);
    }

    protected void OnTake() => PlayerData.Instance().RequestOpenLimit([_row!.id]);
}
