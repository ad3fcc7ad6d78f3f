using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Shows the card of a fallen general for a moment, on his side of the screen.</summary>
public class UIDeathNew : Component
{
    [Layout] public UIDeathItem m_kRootRed = null!;
    [Layout] public List<SceneObject> m_kCardPosRed = [];
    [Layout] public UIDeathItem m_kRootBlue = null!;
    [Layout] public List<SceneObject> m_kCardPosBlue = [];
    public float showDeathTime = 1;

    private UIDeathItem?[] deathRedList = [];
    private UIDeathItem?[] deathBlueList = [];

    public static void ReMoveDeathItem(UIDeathItem?[] list, int index)
    {
        Scenes.Destroy(list[index].OrNull()?.Owner);
        list[index] = null;
    }

    /// <summary>On a side that is full it takes the first place.</summary>
    public static void AddDeathItem(
        UIDeathItem?[] list, List<SceneObject> parent, SceneObject item, string strCardTexture, int iCSVID)
    {
        var slot = Math.Max(0, Array.IndexOf(list, null));
        ReMoveDeathItem(list, slot);
        var notice = list[slot] = Scenes.Copy(item, parent[slot].Transform).Get<UIDeathItem>()!;
        notice.Transform.LocalPosition = default;
        notice.Owner.SetActive(true);
        notice.StartShowTime = FrameTime.Now;
        notice.SetCardRes(strCardTexture, iCSVID);
    }

    public void Show(int iCSVID, string strCardTexture, int nSkillID, int nCasterGID, string strCasterName, int skinID)
    {
        var picture = SYSCardSystem.Instance().GetCardRealIconBySkinID(strCardTexture, false, skinID);
        var (list, places, item) = LogicDllInterface.GetSide(nCasterGID) == ESide.SIDE_Red
            ? (deathRedList, m_kCardPosRed, m_kRootRed)
            : (deathBlueList, m_kCardPosBlue, m_kRootBlue);
        AddDeathItem(list, places, item.Owner, picture, iCSVID);
        AudioPlayer.Play(AUDIO_TYPE.AT_CARD, "Audio/battlefield/skill/UISkillCardAppear", false, 1, null);
        Battlefield.Current.OrNull()?.GetAudioLogic()?.PlayDeath(nCasterGID);
    }

    protected override void OnCreated() =>
        (deathRedList, deathBlueList) = (new UIDeathItem?[m_kCardPosRed.Count], new UIDeathItem?[m_kCardPosBlue.Count]);

    protected override void OnEveryFrame()
    {
        Expire(deathRedList);
        Expire(deathBlueList);
    }

    private void Expire(UIDeathItem?[] list)
    {
        for (var slot = 0; slot < list.Length; slot++)
        {
            if (FrameTime.Now - list[slot]?.StartShowTime > showDeathTime)
            {
                ReMoveDeathItem(list, slot);
            }
        }
    }
}

public class UIDeathItem : Component
{
    private const int Height = 377, Width = 226, WidthOfTheGreatest = 264;

    [Layout] public UIPicture m_kCard = null!;

    public float StartShowTime { get; set; }

    public void SetCardRes(string strCardTexture, int iCSVID)
    {
        RenderUtility.LoadUITextureColoredORDefult(m_kCard, strCardTexture, "Character/Card/who", false);
        m_kCard.SetSize(
            CSVCard.Instance().GetItem(iCSVID) is { nQuality: 5, nSubQuality: 3 } ? WidthOfTheGreatest : Width, Height);
    }
}
