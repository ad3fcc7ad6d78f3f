/*
 * Pairs the text of a page with strPathPic, which is a string and not a loaded picture.
 */
namespace Shared;

/// <summary>Illustrated pages of the guide.</summary>
[Table]
public sealed partial class CSVPictureGuide
{
    public sealed partial class Item
    {
        public int id;
        public string strPathPic;
        public int nMailType;
        public string strContent;
        public int nScrollType;
    }
}
