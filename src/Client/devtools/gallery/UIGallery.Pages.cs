/*
 * Fills three of the gallery's tabs with sample pieces. ShowPage clears m_kPage and then runs
 * FillButtons, FillIcons or FillRewards through the page's Fill delegate, so they start on an
 * empty page. FillIcons hands the lower part of its page to FillAvatars and FillDots. Pieces come
 * from UIManager, UIIcons, SYSInfoSystem or a loaded prefab, get their data and stand at fixed
 * coordinates, many of them counted from Left and Top. A piece that can't be made is null and is
 * left out, while the rest of the page still appears.
 */
using System.Numerics;
using Shared;
using Widgets;
using static Shared.EActivityrRewardState;
using static Client.EButtonBgType;
using static Client.GallerySamples;
using static Shared.ERewardType;

namespace Client;

/// <summary>The pages on which pieces stand.</summary>
public partial class UIGallery
{
    private void FillButtons()
    {
        (string Name, Action<UICommonButton> Set)[] states =
        [
            (Say("Ready", "可用"), static button => button.SetActivityRewardType(EABT_Enable)),
            (Say("Not yet", "未达成"), static button => button.SetActivityRewardType(EABT_Disable)),
            (Say("Done", "已完成"), static button => button.SetActivityRewardType(EABT_Finish)),
            (Say("With a price", "带价格"), static button => button.SetButtonState(80, RT_Money, 0)),
            (Say("Too dear", "买不起"), static button => button.SetButtonState(999999, RT_Money, 0)),
            (Say("Calling", "高亮"), static button => button.SetFxShow(true)),
        ];
        // Faces are the rows and states the columns, which makes a grid of 6 by 6 buttons.
        EButtonBgType[] faces =
            [EBBT_NormalYellow, EBBT_NormalGreen, EBBT_NormalRed, EBBT_RedAndGrey, EBBT_GiftGreen, EBBT_GiftYellow];
        foreach (var (column, state) in states.Index())
        {
            // A caption begins 50 to the left of its buttons' x: for column 1 it stands at -274
            // and the buttons at -224.
            Caption(state.Name, Top, Left + 16 + column * 150);
            foreach (var (row, face) in faces.Index())
            {
                // Rows go down from y = 188 in steps of 60, so the last is at -112 and stays clear
                // of the row at -196.
                Button(face, Left + 66 + column * 150, Top - 44 - row * 60, state.Set);
            }
        }

        Button(EBBT_GuanKa, Left + 120, -196, static button => button.SetButtonContent(Say("To battle", "出战"), "", ""));
        for (var i = 0; i < 3; i++)
        {
            var button = Manager.GetCommonIconButton(m_kPage, new Vector3(-130 + i * 90, -196, 0));
            button?.SetStaticData(Tapped, "UI/Common/Button/button_chain_up_tex", false);
            // The middle one (i = 1) shows the disabled look and the last (i = 2) the effect; the
            // first stays plain.
            button?.SetEnable(i != 1);
            button?.SetFxShow(i == 2);
        }
    }

    private void Button(EButtonBgType face, float x, float y, Action<UICommonButton> set)
    {
        if (Manager.GetCommonButton(m_kPage, new Vector3(x, y, 0)) is { } button)
        {
            // Face and callback come first and the state after them, so the state has the last
            // word where both touch the same thing.
            button.SetStaticData(face, Tapped, "", "", "", false, false);
            set(button);
        }
    }

    private static void Tapped() => Tell("Tapped.", "已点击。");

    private void FillIcons()
    {
        Caption(Say("Kinds: each opens its tip", "种类：点击查看提示"), Top);
        ResData[] kinds =
        [
            Reward(RT_CardSoul, 0, 12400), Reward(RT_Money, 0, 80), Reward(RT_Card, 214), Reward(RG_REBEL_FATE_PIECE, 605, 20),
            Reward(RT_Weapon, 102), Reward(RT_Rune, 112), Reward(RT_Avatar, 2), Reward(RG_Spirit, 12),
            Reward(RG_COMMON_BOX, 1, 2),
        ];
        foreach (var (i, reward) in kinds.Index())
        {
            // Icons stand 98 apart, so the nine kinds reach from x = -396 to 388.
            Icon(reward, i, Top - 58);
        }

        Caption(Say("States: chosen, off, grey, tagged, released, rare, too few, named", "状态：选中、禁用、置灰、标签、已分解、稀有、不足、带名称"),
            Top - 118);
        // Each entry is paired by index with a sample from Goods, and the caption names the states
        // in this order. The number of samples follows states.Length, so a new state brings its
        // own icon.
        Action<UIResIcon>[] states =
        [
            static icon => icon.SetSelect(true, true), static icon => icon.SetEnable(false), static icon => icon.SetGray(true),
            static icon => icon.SetSpecialString(Say("New", "新")), static icon => icon.m_kObjDecompose.SetActive(true),
            static icon => icon.ShowBorderFx(true), static icon => icon.SetColorIsResCountEnough(),
            static icon => icon.SetBorderResIconName(), static icon => icon.SetNoBroderType(),
        ];
        foreach (var (i, reward) in Goods(states.Length).Index())
        {
            if (Icon(reward, i, Top - 176) is { } icon)
            {
                // The state is set last, on an icon that already has its resource, tip and place.
                states[i](icon);
            }
        }

        FillAvatars(Top - 252);
        FillDots(Top - 386);
    }

    /// <summary>
    /// Gives the icon back so that the caller can change it further, or null if none was made. The
    /// place counts from 0.
    /// </summary>
    private UIResIcon? Icon(ResData reward, int place, float y)
    {
        var icon = UIIcons.Make(m_kPage);
        icon?.SetResData(reward);
        icon?.SetTip(1, ETipPosititon.ETC_Nomarl);
        Put(icon?.Owner, Left + 44 + place * 98, y, 0.85f);
        return icon;
    }

    private void FillAvatars(float y)
    {
        Caption(Say("Portraits: plain, in use, new, not owned; titles", "头像：普通、使用中、新获得、未拥有；头衔"), y);
        var avatars = SYSPlayerAvatarIconSystem.Instance();
        for (var i = 0; i < 4; i++)
        {
            if (Manager.GetPlayerAvatarIcon(m_kPage) is { } icon)
            {
                // The flags are overwritten before RefreshData gets the entry, so these looks
                // don't depend on the player's own portraits: 0 sets bSingle, 1 bCurSelect, 2
                // bNew, and only 3 has bCollected false.
                var entry =
                    avatars.ParseAvatarIconData(new velmorprotocol.SelfAvatar { iAvatarIconType = 1, iAvatarIcon = i + 1 })!;
                (entry.bSingle, entry.bCurSelect, entry.bNew, entry.bCollected) = (i == 0, i == 1, i == 2, i != 3);
                icon.RefreshData(entry);
                // Put returns the piece it was given, which isn't null here. A tap reads whether
                // the highlight is on and asks for the opposite.
                UIEventListener.Get(Put(icon.Owner, Left + 44 + i * 98, y - 58, 0.85f)!).onClick = _ =>
                    icon.UpdateSelect(!icon.m_kObjHightLight!.Active);
            }
        }

        for (var look = 1; look <= 2; look++)
        {
            // The titles stand to the right of the portraits, the last of which is at x = -102:
            // look 1 at 90 with the number 17, look 2 at 290 with 34.
            var title = SYSInfoSystem.Instance().GetZhanliItem();
            title?.SetData(look * 17, look);
            Put(title?.Owner, look * 200 - 110, y - 58);
        }
    }

    private void FillDots(float y)
    {
        Caption(Say("Markers", "红点"), y);
        // The numbers lie on both sides of the step from one digit to two.
        Action<UIPrompt>[] forms =
        [
            static dot => dot.SetData(1), static dot => dot.SetData(9), static dot => dot.SetData(10),
            static dot => dot.SetData(true), static dot => dot.SetDataAsk(true), static dot => dot.SetDataSmall(true),
        ];
        foreach (var (i, show) in forms.Index())
        {
            // If the prefab doesn't load or has no UIPrompt, its place stays empty and the others
            // keep theirs.
            if (Put(Load("Prefab/UI_Prompt_Prefab"), Left + 20 + i * 50, y - 36)?.Get<UIPrompt>() is { } dot)
            {
                show(dot);
            }
        }
    }

    private void FillRewards()
    {
        ComRewardData[] rows =
        [
            Row(EABT_Enable, won: 10), Row(EABT_Disable, EGetRewardType.ERT_Circulation, won: 6),
            Row(EABT_Enable, EGetRewardType.ERT_Choose), Row(EABT_Enable, price: 120), Row(EABT_Disable, price: 999999),
            Row(EABT_Finish, price: 50),
        ];
        foreach (var (i, data) in rows.Index())
        {
            var row = Manager.GetCommonRewardItem(m_kPage);
            row?.SetData(data, ECommonRewardItemType.ECRIT_Small_3);
            // The first three rows go to the left, the others to the right: i = 4 gives x = 224
            // and y = 232 - 52 - 120 = 60.
            Put(row?.Owner, i < 3 ? -224 : 224, Top - 52 - i % 3 * 120, 0.87f);
        }

        if (Manager.GetNormalSliderBoxUI(m_kPage) is { } bar)
        {
            // At least two phases must be there, because Show takes the progress from phases[1].
            var phases = CSVPhaseReward.Instance().m_kItems.Values.Take(3).ToList();
            bar.SetSliderType(0, "ProgressBarBg02", "ProgressBarFg11", false);
            Show("1");

            // Progress is always 5 above the second phase's limit, so a limit of 20 gives 25. The
            // bar's callback comes back here with another claimed text and draws the same phases
            // again.
            void Show(string claimed) => bar.SetData(phases.ConvertAll(static phase => phase.id), phases[1].nLimit + 5, claimed,
                new Vector3(Left, -184, 0), 420, (_, _) => Show("11"));
        }

        if (Manager.GetCommonIconButton(m_kPage, new Vector3(224, -190, 0)) is { } chest)
        {
            // Built after the button because it points at the button's own object and texture.
            // Each tap broadcasts this same object.
            var tip = new RewardTipData
            {
                datas = Goods(3),
                targetObj = chest.Owner,
                targetWidget = chest.m_kTexIcon,
                offset = new Vector3(0, 100, 0),
                showBgCollider = true,
            };
            chest.SetStaticData(() => MessageHelper.Broadcast(MessageName.MN_ShowRewardTips, tip),
                "UI/Icon/icon_gold_tex", false);
        }
    }
}
