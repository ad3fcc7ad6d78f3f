using System.Globalization;
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows a large picture that is kept in numbered pieces, edge to edge.</summary>
public class TextureCutter : Component
{
    private const int MostPieces = 52;

    public enum Arrangement
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>Larger pieces are shown too, but reported.</summary>
    [Layout(Optional = true)]
    public float max_width = 1024;

    [Layout(Optional = true)]
    public float max_height = 1024;

    [Layout(Optional = true)]
    public string path = "";

    [Layout(Optional = true)]
    public string file_name = "";

    [Layout(Optional = true)]
    public Arrangement direction = Arrangement.Vertical;

    public readonly List<Texture> mTextures = [];

    public void SetData(string strPath)
    {
        int end = strPath.LastIndexOf('/');
        if (end < 0)
        {
            DebugEx.LogError("Error file path: " + strPath);
            return;
        }

        (path, file_name) = (strPath[..end], strPath[(end + 1)..]);
        LoadTexture();
    }

    /// <summary>Counts the other way round than the enumeration: 0 is vertical.</summary>
    public void SetDirection(int type) => direction = type < 1 ? Arrangement.Vertical : Arrangement.Horizontal;

    public void LoadTexture()
    {
        if (path.Length == 0)
        {
            return;
        }

        CloseChild();
        for (int i = 0; i < MostPieces; i++)
        {
            string piece = string.Create(CultureInfo.InvariantCulture, $"{path}/{file_name}{i}");
            if ((i == 0 ? TVG.ResourceMgr.SyncLoadTexture(piece, false) : TVG.ResourceMgr.FindTexture(piece)) is not { } picture)
            {
                return;
            }

            if (picture.OwnSize.X > max_width || picture.OwnSize.Y > max_height)
            {
                DebugEx.LogError("图片分辨率大小大于1024，请重新出图: " + piece);
            }

            Show(picture, i);
        }
    }

    public void CloseChild()
    {
        foreach (Transform child in Transform)
        {
            child.Owner.SetActive(false);
        }

        mTextures.Clear();
    }

    public void SetVerticalTexture(UIPicture tx) =>
        Place(tx, UIWidget.Pivot.Top, new Vector3(0, -mTextures.Sum(static t => t.OwnSize.Y), 0));

    public void SetHorizontalTexture(UIPicture tx) =>
        Place(tx, UIWidget.Pivot.Left, new Vector3(mTextures.Sum(static t => t.OwnSize.X), 0, 0));

    protected override void OnFirstFrame() => LoadTexture();

    private static void Place(UIPicture tx, UIWidget.Pivot pivot, Vector3 at)
    {
        tx.pivot = pivot;
        tx.TakeOwnSize();
        tx.Transform.LocalPosition = at;
    }

    private void Show(Texture picture, int i)
    {
        string name = i.ToString(CultureInfo.InvariantCulture);
        SceneObject child = i < Transform.ChildCount ? Transform.Child(i).Owner : UITree.Add(Owner, name);
        child.Name = name;
        UIPicture shown = child.GetOrAdd<UIPicture>();
        shown.Texture = picture;
        if (direction == Arrangement.Vertical)
        {
            SetVerticalTexture(shown);
        }
        else
        {
            SetHorizontalTexture(shown);
        }

        mTextures.Add(picture);
        child.SetActive(true);
    }
}
