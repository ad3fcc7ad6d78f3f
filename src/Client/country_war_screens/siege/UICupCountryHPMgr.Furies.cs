using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

// A banner announces each fury, while what is to be read makes way.
public partial class UICupCountryHPMgr
{
    private const int RedArrows = 0;
    private const int Stones = 1;
    private const int BlueArrows = 2;
    private const int NewTroops = 3;
    private const int Furies = 4;
    private const int LatecomersRank = 20;
    private const float BannerWaits = 0.8f;
    private const float BannerStays = 2;
    private const string Notice = "UI_GuideNotice_Prefab(Clone)";

    /// <summary>Where the gauges glow, in their order.</summary>
    [Layout(Optional = true)] public Vector3[] m_kFullAngryPosList = [];

    private readonly List<SceneObject> m_kFxAngryList = [];
    private readonly List<SceneObject> m_kFxFullAngryList = [];

    /// <param name="nIndex">Of the troop that enters; only reinforcements have one.</param>
    public void ShowAngryFx(int nType, int nSide, int nIndex)
    {
        if (nType is not (FuryAction.ArrowRain or FuryAction.Volley or FuryAction.Reinforcements)
            || m_kFxAngryList.Exists(static banner => banner.Active))
        {
            return;
        }

        if (SYSInfoSystem.Instance().GetGuideNoticeFlag())
        {
            if (Scenes.Find(Notice)?.Get<UIGuideNotice>() is not { } notice)
            {
                return;
            }

            notice.CloseUI();
        }

        var fury = nType == FuryAction.Reinforcements ? NewTroops
            : nType == FuryAction.Volley ? Stones
            : nSide == (int)ESide.SIDE_Blue ? BlueArrows
            : RedArrows;
        if (fury == NewTroops && !Welcome((ESide)nSide, nIndex))
        {
            return;
        }

        m_kFxFullAngryList.ElementAtOrDefault(fury)?.SetActive(true);
        RunRoutine(StartShowAngryFx(fury));
    }

    private bool Welcome(ESide side, int index)
    {
        if (Battle.OrNull()?.GetWarriors()?.GetMilitary(side) is not { } list)
        {
            return false;
        }

        if (list.GetWarriorByIndex(index) is { } troop)
        {
            (side == ESide.SIDE_Red ? m_kRedUIItems : m_kBlueUIItems).Add(AddName(side, troop, LatecomersRank));
            if (!ListOf(side).Contains(troop))
            {
                ListOf(side).Add(troop);
            }

            SortHPList(side);
        }

        return true;
    }

    private IEnumerator StartShowAngryFx(int fury)
    {
        yield return new WaitSeconds(BannerWaits);
        m_kHPObj.SetActive(false);
        m_kFxAngryList.ElementAtOrDefault(fury)?.SetActive(true);
        yield return new WaitSeconds(BannerStays);
        m_kHPObj.SetActive(true);
        m_kFxAngryList.Concat(m_kFxFullAngryList).ToList().ForEach(static effect => effect.SetActive(false));
        if (fury == NewTroops)
        {
            bBlueFlag = true;
            ShowSorted(ESide.SIDE_Blue);
            RunRoutine(PlayAllBlueItemsAnimation());
        }
    }

    private void LoadFx()
    {
        m_kFxAngryList.AddRange(Enumerable.Range(1, Furies).Select(number => Hide($"Fx/Ghz/Fx_UI_SiegeSkill_00{number}"))
            .OfType<SceneObject>());
        if (m_kFullAngryPosList.Length != Furies)
        {
            return;
        }

        foreach (var place in m_kFullAngryPosList)
        {
            if (Hide("Fx/UI/CupCountry/Fx_UI_NQ") is { } glow)
            {
                glow.Transform.LocalPosition = place;
                m_kFxFullAngryList.Add(glow);
            }
        }
    }

    private SceneObject? Hide(string path)
    {
        var effect = ResourceMgr.SyncLoadResource(path, true, false);
        if (effect is not null)
        {
            var (place, scale) = (effect.Transform.LocalPosition, effect.Transform.LocalScale);
            effect.Transform.SetParent(Transform, false);
            (effect.Transform.LocalPosition, effect.Transform.LocalScale) = (place, scale);
            effect.SetLayerBelow(Owner.Layer);
            effect.SetActive(false);
        }

        return effect;
    }
}
