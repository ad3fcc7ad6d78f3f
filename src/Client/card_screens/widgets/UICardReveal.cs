using System.Collections;
using Engine;
using Widgets;

namespace Client;

/// <summary>The big moment of a general: his new card before rays, one word, and what he has gained.</summary>
public class UICardReveal : Component
{
    private const int FirstFlauntChannel = 1004;

    [Layout] public SceneObject m_kCardRoot;
    [Layout] public UILabel m_kLabWord;
    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject[] m_kStars;
    [Layout] public UIGridBox m_kStarGrid;
    [Layout] public UIValueChange m_kValues;
    [Layout] public SceneObject m_kBtnFlaunt;

    private Shared.CSVCard.Item? _row;

    public static UICardReveal? Open(string wordKey, int guid, CardValues before)
    {
        if (SYSCardSystem.Instance().FindOneCard(guid) is not { } card
            || UICardFactory.Make<UICardReveal>("Prefab/UI_Card_Reveal_Prefab", null) is not { } reveal)
        {
            return null;
        }

        reveal._row = card.CsvCard;
        reveal.m_kLabWord.text = ConstString.Lan(wordKey);
        reveal.m_kLabName.text = CardLook.Name(card);
        reveal.m_kValues.Show(before.ToArray(), CardValues.Of(guid).ToArray());
        for (var i = 0; i < reveal.m_kStars.Length; i++)
        {
            reveal.m_kStars[i].SetActive(i < card.Quality());
        }

        reveal.m_kStarGrid.Reposition();
        var face = UICardFactory.PlayerCardIn(reveal.m_kCardRoot);
        face.SetCardGuid(guid, null, EBigCardDisplayType.DT_Big);
        UIEventListener.Get(face.Owner).onClick = _ => reveal.OnReturn();
        CardLook.Play(ResourcePaths.AudioPath.UI_ADVANCESTAR);
        if (card.CsvCard is { strSkillVoice.Length: > 0 } row)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_CARD, row.strSkillVoice, false, 1, "");
        }

        return reveal;
    }

    /// <summary>Where the channel has friends of its own, the card can be shown off to them.</summary>
    public void OfferFlaunt() => m_kBtnFlaunt.SetActive(CSVUtility.IsKakao());

    public void OnFlaunt()
    {
        if (Device.Reachability == Reachability.ReachableViaCarrierDataNetwork)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_KAKAO_FLAUNT_QUERY"), () => RunRoutine(Flaunt()), null);
        }
        else
        {
            RunRoutine(Flaunt());
        }
    }

    public void OnReturn() => Scenes.Destroy(Owner);

    private IEnumerator Flaunt()
    {
        using var picture = WebCall.Get($"{ConstString.Lan("UI_KAKAOFLAUNT_URL")}{_row!.id}.png");
        yield return picture;
        if (string.IsNullOrEmpty(picture.Error))
        {
            var template = Game.Instance()?.GetSdkBase()?.Data.ChannelType == FirstFlauntChannel ? "2941" : "2446";
            UIManager.Instance().ShowKakaoFlaunt("hero", _row.strName, template, picture.Bytes);
            OnReturn();
        }
    }
}
