using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the screens of books and techniques share.</summary>
internal static class TrainingLook
{
    public static readonly Color Quiet = new(0.647f, 0.647f, 0.647f);

    private const int LargePicture = 256;

    public static SysTrainingWarrior Trainer => SysTrainingWarrior.Instance();

    public static int BagChanges() => PlayerData.Changes(DataTypeIndex.DTI_TrainingBookUpdate);

    public static int CardChanges() => PlayerData.Changes(DataTypeIndex.DTI_TrainingCardUpdate);

    public static string Add(int value) => $" + {value:N0}";

    public static void ShowAdds(CSVTrainingBookInfo.Item book, UILabel force, UILabel intelligence, UILabel troops) =>
        (force.text, intelligence.text, troops.text) = (Add(book.nWuli), Add(book.nZhili), Add(book.nBing));

    /// <summary>Makes the icon when there is none yet.</summary>
    /// <param name="look">The reward's second parameter.</param>
    public static UIResIcon ShowBook(ref UIResIcon? icon, SceneObject holder, Vector2 place, int book, int look = 1)
    {
        if (icon == null)
        {
            icon = SYSInfoSystem.Instance().GetResIcon()!;
            UIManager.Instance().AddChild(holder, icon.Owner);
            icon.Transform.LocalPosition = new Vector3(place, 0);
            icon.SetTip(0, ETipPosititon.ETC_Nomarl);
        }

        icon.SetResData(SYSInfoSystem.Instance().SetNewResData(ERewardType.RT_TrainingBook, book, look, 0));
        return icon;
    }

    /// <param name="smallSide">For a picture that isn't large; without it that keeps its own size.</param>
    public static void ShowSoldiers(UIPicture picture, string path, int largeSide, int? smallSide = null)
    {
        RenderUtility.LoadUITextureColored(picture, path, true);
        picture.TakeOwnSize();
        if ((picture.width > LargePicture ? largeSide : smallSide) is { } side)
        {
            picture.SetSize(side, side);
        }
    }

    /// <summary>Copies the template until there are as many rows, and hides those that are left over.</summary>
    public static void FitRows<T>(List<T> rows, SceneObject parent, SceneObject template, int count) where T : Component
    {
        while (rows.Count < count)
        {
            rows.Add(UITree.Copy(parent, template).Get<T>()!);
        }

        foreach (var (place, row) in rows.Index())
        {
            row.Owner.SetActive(place < count);
        }
    }
}
